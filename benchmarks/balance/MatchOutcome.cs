/*
 * Turns a MatchPlan into a MatchOutcome by running a client and its server in one loop. Of puts
 * the planned gun into the player's inventory and first slot before the match starts, then steps a
 * ScriptedPlayer and the stage frame by frame until the result is complete or the time is over.
 * The outcome is read from the server's result model while the stage is still open.
 */
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Balance;

/// <summary>What a scripted player is to play.</summary>
sealed record MatchPlan(
    PlayerSkill Skill,
    Arrival[] Bots,
    string Map,
    string Mode,
    int Seed,
    string Gun = MatchPlan.FirstGun,
    int Level = 1
)
{
    public const string FirstGun = "Def_Weapon_Separator";
}

/// <summary>How a match ended for the player and for each bot.</summary>
/// <param name="Share">1 for a victory, 0 for a defeat, a half for a draw.</param>
sealed record MatchOutcome(
    double Share,
    int Kills,
    int Deaths,
    double Seconds,
    int RatingChange,
    IReadOnlyDictionary<int, (int Kills, int Deaths)> Bots
)
{
    /// <summary>
    /// Match seconds, not real ones: about 21,000 frames of 1/30 s, after which the result is read
    /// as it stands.
    /// </summary>
    const double LongestSeconds = 700;

    /// <summary>Plays a match with the whole client, as fast as the processor can.</summary>
    public static MatchOutcome Of(MatchPlan plan)
    {
        using var stage = ClientStage.Join(plan.Mode, map: plan.Map, seed: plan.Seed);
        stage.FrameSeconds = 1 / 30.0;
        var state = stage.Matches.PlayerState;
        if (state.inventory.FirstOrDefault(item => item.definitionId == plan.Gun) is { } owned)
            owned.level.Value = plan.Level;
        else
            state.inventory.Add(new(plan.Gun, 1, plan.Level));
        state.presets[0].slots[0].content.Value = plan.Gun;
        stage.Play();

        var player = new ScriptedPlayer(stage, plan.Skill, plan.Seed);
        var result = stage.Server.Get<ManagerNetworkModelMatchResult>();
        var seconds = 0.0;
        for (var arrived = 0; !result.MatchIsCompleted.Value && seconds < LongestSeconds; seconds += stage.FrameSeconds)
        {
            // Stops at the first bot that is not due yet, so Bots must be sorted by Seconds, as
            // Lineup delivers them.
            for (; arrived < plan.Bots.Length && plan.Bots[arrived].Seconds <= seconds; arrived++)
                stage.Server.AddBot(plan.Bots[arrived].Bot, plan.Bots[arrived].Team);
            // The player goes first, so that his keys are set when the stage runs the frame.
            player.Step();
            stage.Step();
        }
        var own = result.Players[ClientStage.PlayerID];
        var share =
            result.IsDraw ? 0.5
            : result.WinnerTeam == own.Team ? 1
            : 0;
        return new(
            share,
            own.FragCount,
            own.DeadCount,
            seconds,
            own.PostCombatReward.RewardMMR,
            result
                .Players.Where(row => row.Value.IsBot)
                .ToDictionary(row => row.Key, row => ((int)row.Value.FragCount, (int)row.Value.DeadCount))
        );
    }
}
