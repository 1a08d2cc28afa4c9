namespace Game.Match;

/// <summary>
/// Calculates the rewards of the players who have had a character. Who left early, or let a bot play all the time, gets nothing but the
/// rating loss of a defeat.
/// </summary>
public class ManagerPostCombatRewards(
    ManagerGameStatistic managerGameStatistic,
    ManagerPlayersBattle managerPlayers,
    ManagerNetworkModelsRoles managerNetworkModelRoles,
    ManagerNetworkModelsCharacters managerModelsCharacters,
    ManagerPlayersActivity activity,
    Clock clock
)
{
    /// <summary>
    /// A player who has been disconnected for less than this at the end still counts as present. A client needs 20 s or more to return
    /// after its connection has failed.
    /// </summary>
    const double MaxSecondsAway = 30;

    const int DrawMMR = 20;
    const int WinMMR = 20;
    const int DefeatMMR = -30;
    const int MaxMMRForTaskTime = 15;
    const int MaxMMRForDamages = 10;
    const int MaxMMRForKills = 40;
    const int MaxMMRForDeaths = 55;

    /// <summary>The rewards of everybody who has had a character, by account id.</summary>
    public Dictionary<int, ModelPostCombatReward> PlayersRewards { get; } = [];

    /// <summary>The experience of those who are rewarded, by account id.</summary>
    public Dictionary<int, int> PlayersExperienceRewards { get; } = [];

    public void CalcPlayersReward(TeamNumber teamWinner, bool isDraw)
    {
        PlayersRewards.Clear();
        PlayersExperienceRewards.Clear();
        foreach (var (playerID, player) in managerPlayers.IdPlayersMap)
        {
            var role = managerNetworkModelRoles.GetRoleModelByPlayerID(playerID);
            if (
                role is not { HasCharacter: true }
                || !managerModelsCharacters.Models.TryGetValue(role.ControlledCharacterID.Value, out var character)
            )
            {
                LoggerMatch.LogInfo($"{nameof(ManagerPostCombatRewards)}. Player {playerID} has no character and gets nothing");
                continue;
            }
            var reward = CalcReward(character.ID, teamWinner, character.Team.Value, isDraw);
            if (activity.HasActed(playerID) && (player.ExistConnectionID || clock.Now - player.DisconnectTime < MaxSecondsAway))
                PlayersExperienceRewards[playerID] = isDraw || character.Team.Value == teamWinner ? 600 : 400;
            else
                reward = new() { RewardMMR = Math.Min(reward.RewardMMR, 0) };
            PlayersRewards[playerID] = reward;
        }
    }

    public ModelPostCombatReward CalcReward(ID characterID, TeamNumber teamWinner, TeamNumber team, bool isDraw)
    {
        var damages = managerGameStatistic.GetCharacterDealDamage(characterID);
        var taskTime = managerGameStatistic.GetCharacterTaskTime(characterID);
        var reward = new ModelPostCombatReward
        {
            RewardForDamages = (uint)(damages * 0.015f),
            RewardForFrags = 3u * managerGameStatistic.GetCharacterFrags(characterID),
            RewardForTaskTime = (uint)(taskTime * 0.7f),
            RewardMatchComplete = isDraw || team == teamWinner ? 100u : 60,
            RewardMMR = isDraw ? DrawMMR : CalcRewardMMR(characterID, team == teamWinner),
        };
        return reward with
        {
            RewardTotal = reward.RewardForDamages + reward.RewardForFrags + reward.RewardForTaskTime + reward.RewardMatchComplete,
        };
    }

    /// <summary>Calculates the rating change: always positive for a winner, never for a loser.</summary>
    int CalcRewardMMR(ID characterID, bool isWin)
    {
        var mmr =
            Share(managerGameStatistic.GetCharacterTaskTime(characterID) / 60f, MaxMMRForTaskTime)
            + Share(managerGameStatistic.GetCharacterDealDamage(characterID) / 2000f, MaxMMRForDamages)
            + CalcMMRForKillDeath(
                managerGameStatistic.GetCharacterFrags(characterID),
                managerGameStatistic.GetCharacterDeaths(characterID),
                isWin
            );
        return isWin ? mmr + WinMMR : Math.Min(mmr + DefeatMMR, 0);
    }

    static int CalcMMRForKillDeath(float kills, float deaths, bool isWin)
    {
        var ratio = kills / Math.Max(deaths, 1);
        if (!isWin && ratio <= 1)
            return -Share(deaths / Math.Max(kills, 1) / 5, MaxMMRForDeaths);
        return Share((ratio < 1 ? ratio / 2 : ratio) / 5, MaxMMRForKills);
    }

    static int Share(float part, int max) => (int)(Math.Min(part, 1) * max);
}
