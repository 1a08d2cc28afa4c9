/*
 * Plays whole matches with simulated soldiers and checks that server, clients and the report to
 * the master agree at the end. Gather bakes the walkable ground, worsens the network and connects
 * the players; PlayToTheEnd then steps the battle and lets the soldiers act until the room closes.
 * A test can join in after each step through a callback. What is particular to a mode is checked
 * afterwards on the server's models.
 */
using Tests.ClientMatch;

namespace Tests.MatchFlow;

/// <summary>Everybody plays from connecting to the result, over a bad line, as fast as the machine can.</summary>
public class WholeMatchTests
{
    [Fact]
    public async Task ATeamFight()
    {
        using var battle = Match.TeamFight(seconds: 120, lives: 8, comeback: 5).Play();
        var soldiers = await Gather(battle, players: 10);
        PlayToTheEnd(battle, soldiers);
        var model = battle.Server.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        Assert.True(model.TeamFirstHealth.Value == 0 || model.TeamSecondHealth.Value == 0);
        var players = battle.Server.Get<ManagerNetworkModelMatchResult>().Players.Values;
        // One team must lose all its 8 lives, so there are at least 8 frags. The upper limit
        // leaves room for deaths during last chances.
        Assert.InRange(players.Sum(player => player.FragCount), 8, 60);
        Assert.Equal(players.Sum(player => player.DeadCount), players.Sum(player => player.FragCount));
        // The clients' models must have caught up with the server's final score despite lost and
        // delayed packets.
        Assert.All(soldiers, soldier => Assert.Equal(Score(model), Score(soldier.Client.Get<ManagerNetworkModelsMatchTeamFight>().Model)));

        static (MatchState, int, int) Score(ModelMatchTeamFight match) =>
            (match.State.Value, match.TeamFirstHealth.Value, match.TeamSecondHealth.Value);
    }

    [Fact]
    public async Task AFightForPoints()
    {
        using var battle = Match.CapturePoint(seconds: 60, health: 30).Play();
        var soldiers = await Gather(battle, players: 4);
        PlayToTheEnd(battle, soldiers);
        var model = battle.Server.Get<ManagerNetworkModelsMatchCapturePoint>().Model;
        // Health below the initial 30 proves that holding points has cost a team something.
        Assert.True(model.TeamFirstHealth.Value < 30 || model.TeamSecondHealth.Value < 30);
        Assert.Contains(battle.Server.Get<ManagerNetworkModelMatchResult>().Players.Values, player => player.TaskTime > 0);
        Assert.All(
            soldiers,
            soldier => Assert.Equal(Score(model), Score(soldier.Client.Get<ManagerNetworkModelsMatchCapturePoint>().Model))
        );

        static (MatchState, int, int) Score(ModelMatchCapturePoint match) =>
            (match.State.Value, match.TeamFirstHealth.Value, match.TeamSecondHealth.Value);
    }

    [Fact]
    public async Task AnEscape()
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 3).Play();
        var soldiers = await Gather(battle, players: 3);
        var model = battle.Server.Get<ManagerNetworkModelsMatchZombieEscape>().Model;
        // Subscribed before the match is played, so that the change to the battle state can't be
        // missed.
        model.State.OnValueChanged.AddSubscription(
            (_, state) =>
            {
                if (state.Value != MatchState.Battle)
                    return;
                // Nobody starts as a zombie, so the test creates one that kills the first human.
                var character = battle.Find(soldiers[0].Client);
                battle.Server.Kill(character, battle.Server.CreateCharacter(TeamNumber.Second, character.Model.Position.Value));
            }
        );
        // Caps the remaining time at 15 s in each step of the battle and lets it run down from
        // there. The full battle timer of 300 s would exceed the 200 s that PlayToTheEnd allows.
        PlayToTheEnd(
            battle,
            soldiers,
            () => model.Timer.Value = model.State.Value == MatchState.Battle ? Math.Min(model.Timer.Value, (ushort)15) : model.Timer.Value
        );
        Assert.All(
            soldiers,
            soldier => Assert.Equal(MatchState.EndBattle, soldier.Client.Get<ManagerNetworkModelsMatchZombieEscape>().Model.State.Value)
        );
    }

    [Fact]
    public async Task NobodyHoldsUpTheOthers()
    {
        using var battle = Match.TeamFight(seconds: 40, lives: 100).Play();
        var soldiers = await Gather(battle, players: 4);
        // One never connects, one connects and does nothing.
        battle.Server.Announce(5, TeamNumber.First);
        // He is not among the soldiers, so nobody moves him, but his connection is stepped with
        // the battle.
        battle.Add(battle.Server.Announce(6, TeamNumber.Second));
        // One leaves for good, one comes back.
        var leaver = soldiers[0];
        var returner = soldiers[3];
        var steps = 0;
        // The leaver is cut from the array, because its soldiers must all know the result at the
        // end. He acts in the callback instead, up to step 299.
        PlayToTheEnd(
            battle,
            soldiers[1..],
            () =>
            {
                steps++;
                if (steps < 300)
                    leaver.Act(battle.Server.Clock.Now);
                if (steps == 300)
                {
                    battle.Close(leaver.Client);
                    battle.Close(returner.Client);
                }
                // Player 4 is the returner, since ids start at 1 and his index is 3. He gets his
                // new client before IsAway is cleared below, so he never acts with the closed one.
                if (steps == 500)
                    returner.Client = battle.Add(battle.Server.MatchMembers[4].PlayerState);
                returner.IsAway = steps is >= 300 and < 500;
            }
        );
        // A bot played for the idle player, so he is in the result.
        Assert.Equal([1, 2, 3, 4, 6], battle.Server.Get<ManagerNetworkModelMatchResult>().Players.Keys.Order());
    }

    /// <summary>Players on their way to the middle, in two teams, and the ground that they walk on.</summary>
    static async Task<Soldier[]> Gather(PlayedBattle battle, int players)
    {
        // The ground is baked before the soldiers are made, who get the world's navigation to find
        // their way.
        foreach (var root in battle.World.Scene.Roots)
            await root.Object.Add<WalkableArea>().Bake();
        // Set before anybody is added, so that connecting has to cope with the bad line too.
        battle.Server.Network.Delay = 0.03;
        battle.Server.Network.Jitter = 0.02;
        battle.Server.Network.Loss = 0.03;
        // The targets lie 1.5 apart on the X axis. With ten players, id 1 gets -6, id 5 gets 0 and
        // id 10 gets 7.5.
        return
        [
            .. Enumerable
                .Range(1, players)
                .Select(id => new Soldier(
                    battle.Add(battle.Server.Announce(id, id <= players / 2 ? TeamNumber.First : TeamNumber.Second)),
                    battle.World.Navigation,
                    new((id - players / 2) * 1.5f, 0, 0)
                )),
        ];
    }

    /// <summary>Plays until the room closes. Then all players and the master must have the same result.</summary>
    static void PlayToTheEnd(PlayedBattle battle, Soldier[] soldiers, Action? handleStep = null)
    {
        // The limit is 200 s on the battle's clock, not real time, so a slow machine doesn't fail
        // the test.
        for (var end = battle.Server.Clock.Now + 200; !battle.Server.Battle.RoomCompleted.Value; )
        {
            Assert.True(battle.Server.Clock.Now < end, "The room did not close.");
            battle.Step();
            foreach (var soldier in soldiers)
                soldier.Act(battle.Server.Clock.Now);
            handleStep?.Invoke();
        }
        var truth = battle.Server.Get<ManagerNetworkModelMatchResult>();
        // Exactly one report may have gone to the master.
        var report = Assert.IsType<MessagePeerMatchEnd>(Assert.Single(battle.Server.Reports));
        foreach (var soldier in soldiers)
        {
            var known = soldier.Client.Get<ManagerNetworkModelMatchResult>();
            Assert.Equal((true, truth.IsDraw, truth.WinnerTeam), (known.MatchIsCompleted.Value, known.IsDraw, known.WinnerTeam));
            Assert.Equal(truth.Players.Keys, known.Players.Keys);
            Assert.All(truth.Players, player => Assert.True(player.Value.IsEqual(known.Players[player.Key])));

            // The client finds himself in the result by his character. Single fails if his entry
            // is missing or there are two.
            var (id, own) = known.Players.Single(player => player.Value.CharacterID == soldier.Client.Character!.ID);
            // Only a defeat brings 400; a draw is rewarded with 600 like a victory.
            Assert.Equal(
                known.GetMatchResultForTeam(own.Team) == MatchResult.Defeat ? 400 : 600,
                report.Rewards.Single(reward => reward.PlayerId == id).RewardExp
            );
            Assert.Equal(own.PostCombatReward.RewardMMR, report.Ratings.Single(rating => rating.PlayerId == id).PvpRatingDelta);
        }
    }
}
