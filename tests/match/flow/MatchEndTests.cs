/*
 * Tests the end of a match: how deeds become rewards, ratings and places, who is paid, when the
 * room closes, and what players may still do. Several tests write statistics or team health
 * straight into the server's managers, so that the result can be worked out by hand. Tests that
 * start with Begin work on the server alone, while those with Play also join clients, whose input
 * and connection count.
 */
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.MatchFlow;

public class MatchEndTests
{
    /// <summary>
    /// Damage pays 0.015 a point, a frag 3 and a second on a capture point 0.7, on top of 100 for a
    /// win or a draw and 60 for a defeat. The first row gives 15 + 30 + 21 + 100 = 166.
    /// </summary>
    [Theory]
    // won, drawn, frags, deaths, damage, seconds on points; expected: rating, points for damage, frags and capture points, and the sum
    [InlineData(true, false, 10, 2, 1000, 30.9f, 72, 15, 30, 21, 166)]
    [InlineData(true, false, 1, 3, 0, 0, 21, 0, 3, 0, 103)]
    [InlineData(true, false, 99, 0, 9000, 900, 85, 135, 297, 630, 1162)]
    [InlineData(false, false, 0, 4, 0, 0, -74, 0, 0, 0, 60)]
    [InlineData(false, false, 6, 2, 2000, 60, 0, 30, 18, 42, 150)]
    [InlineData(false, false, 0, 99, 0, 0, -85, 0, 0, 0, 60)]
    [InlineData(false, true, 5, 50, 100, 0, 20, 1, 15, 0, 116)]
    public void RewardsFollowWhatWasDone(
        bool isWin,
        bool isDraw,
        int frags,
        int deaths,
        int damage,
        float taskTime,
        int rating,
        int forDamage,
        int forFrags,
        int forTasks,
        int total
    )
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var id = new ID(77);
        var statistic = battle.Get<ManagerGameStatistic>();
        statistic.CharactersFrags[id] = (ushort)frags;
        statistic.CharactersDeaths[id] = (ushort)deaths;
        statistic.CharactersDealDamage[id] = (uint)damage;
        statistic.CharacterTaskTime[id] = taskTime;
        var reward = battle
            .Get<ManagerPostCombatRewards>()
            .CalcReward(id, TeamNumber.First, isWin ? TeamNumber.First : TeamNumber.Second, isDraw);
        // The casts cut off fractions: in the last row 100 damage is worth 1.5 and shows as 1.
        Assert.Equal(
            (rating, forDamage, forFrags, forTasks, total),
            (
                reward.RewardMMR,
                (int)reward.RewardForDamages,
                (int)reward.RewardForFrags,
                (int)reward.RewardForTaskTime,
                (int)reward.RewardTotal
            )
        );
    }

    [Fact]
    public void WhoPlayedToTheEndIsPaidAndADefeatCountsForEverybody()
    {
        using var battle = Match.TeamFight(seconds: 60, lives: 200).Play();
        var winner = battle.Join(1, TeamNumber.Second);
        var loser = battle.Join(2, TeamNumber.First);
        // Players 3 and 4 leave at once, one from each team, to compare an absent winner with an
        // absent loser.
        battle.Close(battle.Join(3, TeamNumber.Second));
        battle.Close(battle.Join(4, TeamNumber.First));
        var cutOff = battle.Join(5, TeamNumber.First);
        // This player gives no input, so a bot controls his character from the start.
        battle.Add(battle.Server.Announce(6, TeamNumber.First));
        var model = battle.Server.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        // Runs at every change of the match state, so the figures in place at the end are those of
        // the local function below.
        model.State.OnValueChanged.AddSubscription((_, _) => LoseWithFourDeathsEach());

        // Player 5 is there for 45 of the 60 seconds and then drops out; the 20 seconds after that
        // carry the match past its end.
        Play(45, winner, loser, cutOff);
        battle.Close(cutOff);
        Play(20, winner, loser);

        var report = Assert.IsType<MessagePeerMatchEnd>(Assert.Single(battle.Server.Reports));
        // Paid are the two who stayed and player 5, who was there for most of the match; 3, 4 and
        // 6 get nothing.
        Assert.Equal([(1, 600), (2, 400), (5, 400)], report.Rewards.Select(reward => (reward.PlayerId, reward.RewardExp)));
        // All six players have an entry here. The absent winner gains nothing, but the absent
        // losers lose 74 like the rest, the same as in the row for no frags and four deaths above.
        Assert.Equal(
            [(1, 20), (2, -74), (3, 0), (4, -74), (5, -74), (6, -74)],
            report.Ratings.Select(change => (change.PlayerId, change.PvpRatingDelta))
        );

        // A draw pays both teams like winners.
        var rewards = battle.Server.Get<ManagerPostCombatRewards>();
        rewards.CalcPlayersReward(TeamNumber.Second, isDraw: true);
        Assert.Equal([600, 600, 600], rewards.PlayersExperienceRewards.Values);

        // Sets the statistics at the end, because the bots that play for absent players change them during the match.
        void LoseWithFourDeathsEach()
        {
            // One life more lets the second team win.
            model.TeamFirstHealth.Value = 1;
            model.TeamSecondHealth.Value = 2;
            var statistic = battle.Server.Get<ManagerGameStatistic>();
            foreach (var id in battle.Server.Get<ManagerNetworkModelsCharacters>().Models.Keys)
            {
                statistic.CharactersFrags[id] = 0;
                statistic.CharactersDeaths[id] = 4;
                statistic.CharactersDealDamage[id] = 0;
            }
        }

        void Play(int seconds, params HeadlessClient[] players)
        {
            for (; seconds > 0; seconds--)
            {
                // The input is repeated each second, because a bot takes over for a player who
                // gives none.
                foreach (var player in players)
                    player.Input.SendStartBattle();
                battle.Run(1);
            }
        }
    }

    [Fact]
    public void AMatchGoesOnAfterTheMachineHasSleptAndIsPaid()
    {
        using var battle = Match.TeamFight(seconds: 60, lives: 20).Play();
        var player = battle.Join(1, TeamNumber.First);
        battle.Run(20);
        // The 600 seconds asleep do not count as match time: 20 + 2 + 30 = 52 is still within the
        // 60, and the next 20 go past the end.
        battle.Sleep(600);
        battle.Run(2);
        Assert.True(player.Get<ClientLogicNetwork>().IsConnected);
        battle.Run(30);
        Assert.True(player.IsPlaying);
        Assert.Empty(battle.Server.Reports);
        battle.Run(20);
        Assert.Equal(1, Assert.Single(Assert.IsType<MessagePeerMatchEnd>(Assert.Single(battle.Server.Reports)).Rewards).PlayerId);
    }

    [Fact]
    public void DeedsAndArmsMakeAPlace()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var pair = battle.AddPair();
        var well = pair[0].ID;
        var badly = pair[1].ID;
        var rifle = new InventoryDescription(Skirmish.Rifle);
        rifle.Add("level", 1);
        // Gives the second character just a rifle of level 1. The players expected at places 2 and
        // 3 have equal deeds and differ by their arms alone; the worse armed one is listed first,
        // so merely keeping the list order would fail.
        pair[1].SetInventory([rifle]);
        (int Place, ModelPlayerEndBattle Player)[] players =
        [
            (6, new() { CharacterID = well }),
            (
                5,
                new()
                {
                    CharacterID = well,
                    FragCount = 4,
                    DealDamages = 400,
                    DeadCount = 6,
                }
            ),
            (
                3,
                new()
                {
                    CharacterID = badly,
                    FragCount = 4,
                    DealDamages = 400,
                    DeadCount = 1,
                }
            ),
            (
                4,
                new()
                {
                    CharacterID = new(999),
                    FragCount = 2,
                    DealDamages = 300,
                }
            ),
            (
                1,
                new()
                {
                    CharacterID = well,
                    FragCount = 9,
                    DealDamages = 900,
                    DeadCount = 1,
                }
            ),
            (
                2,
                new()
                {
                    CharacterID = well,
                    FragCount = 4,
                    DealDamages = 400,
                    DeadCount = 1,
                }
            ),
        ];
        // The places are written into the same objects that the array holds. Deaths weigh in as
        // well: four frags with six deaths come after two frags with none. The id 999, which
        // belongs to neither character of the pair, still gets a place.
        battle.Get<ManagerMatchPlacesCharacters>().CalcPlacesPlayers([.. players.Select(player => player.Player)]);
        Assert.All(players, player => Assert.Equal(player.Place, player.Player.Place));
    }

    [Fact]
    public void TheRoomClosesWhateverGoesWrong()
    {
        using var battle = Match.TeamFight(seconds: 1, lives: 20).Begin();
        var player = battle.AddPlayer(1, TeamNumber.First);
        // What must not disturb the result: characters without a player, a bot with a player's id, a lost master and a failing listener.
        var pair = battle.AddPair();
        battle.Bots.Add(1, pair[1].ID);
        battle.IsMasterGone = true;
        var events = battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents;
        events.OnMatchCompleted.AddSubscription((_, _) => throw new InvalidOperationException("A listener."));
        battle.Run(1.1);

        var result = battle.Get<ManagerNetworkModelMatchResult>();
        Assert.Equal((true, 20, true), (result.MatchIsCompleted.Value, result.Timer.Value, events.MatchCompleted));
        // Characters without a player get no row, and the bot entered under id 1 does not push the
        // player out of his.
        Assert.Equal([player.ID], result.Players.Values.Select(row => row.CharacterID));
        Assert.Equal(3, battle.Errors.Count);
        var sync = battle.Get<ManagerNetworkServerSync>();
        Assert.Equal(
            (Channels.UnreliableFragmentedSequenced, UpdateNetworkMethod.Normal),
            (sync.UpdateGameStateChannel, sync.UpdateGameStateMethod)
        );
        battle.Run(3);
        Assert.Equal(UpdateNetworkMethod.Economic, sync.UpdateGameStateMethod);
        // The match ended after 1 second, and the room stays open for the 20 of the result timer.
        // At 1.1 + 3 + 16 = 20.1 seconds it is still open, one second later it is closed.
        battle.Run(16);
        Assert.False(battle.Battle.RoomCompleted.Value);
        battle.Run(1);
        Assert.True(battle.Battle.RoomCompleted.Value);
        // The end can be started once per match; a second start throws.
        Assert.Throws<InvalidOperationException>(() =>
            battle.Get<ManagerEndBattleServerLogic>().StartEndBattleProcess(true, TeamNumber.First)
        );
        battle.Errors.Clear();
    }

    [Fact]
    public void AClosedBattleTakesNoFurtherStep()
    {
        using var battle = Match.TeamFight(seconds: 1, lives: 20).Begin();
        var ticks = battle.Get<ManagerServerGameTicks>();
        var last = 0;
        battle.Battle.RoomCompleted.OnValueChanged.AddSubscription(
            (_, _) =>
            {
                // EndBattle is called here from within a step. That step still counts its tick,
                // hence the + 1 below, and none may follow it.
                battle.EndBattle();
                last = ticks.Tick + 1;
            }
        );
        // Seventeen seconds are short of the 21 at which the room closes, so the listener has not
        // run yet. The 7 added to the clock lead past that point, and the single call to Step must
        // stop there instead of catching up fully.
        battle.Run(17);
        Assert.Equal(0, last);
        // After a stall, the server would have many steps to catch up on.
        battle.Clock.Advance(7);
        battle.Step();
        Assert.Equal(last, ticks.Tick);
    }

    [Fact]
    public void NobodyComesOrRisesOnceTheResultIsKnown()
    {
        using var battle = Match.TeamFight(seconds: 6, lives: 20).Play();
        var dead = battle.Join(1, TeamNumber.First);
        // Connected but not in the battle: he has not asked to start, so he has no character when
        // the match ends.
        var waiting = battle.Add(battle.Server.Announce(2, TeamNumber.First));
        var killer = battle.Server.CreateCharacter(TeamNumber.Second, default);
        battle.Server.Kill(battle.Find(dead), killer);
        battle.Run(6);
        var newcomer = battle.Add(battle.Server.Announce(3, TeamNumber.First));
        battle.Run(1);
        Assert.True(newcomer.Get<ManagerNetworkModelMatchResult>().MatchIsCompleted.Value);

        dead.Input.SendRespawnRequest();
        waiting.Input.SendStartBattle();
        newcomer.Input.SendStartBattle();
        battle.Run(1);
        Assert.Equal(StateCharacter.Die, battle.Find(dead).Model.State.Value);
        // The two characters are the dead player and his killer; neither of the others was given
        // one.
        Assert.Equal(
            (2, 2),
            (battle.Server.Get<ManagerNetworkModelsCharacters>().Models.Count, battle.Server.Get<ManagerNetworkModelsRoles>().Models.Count)
        );
    }

    [Fact]
    public void EachPlayerCanLikeOneOfTheBest()
    {
        using var battle = Match.TeamFight(seconds: 1, lives: 20).Begin();
        var characters = Enumerable
            .Range(1, 5)
            .Select(id => battle.AddPlayer(id, id % 2 == 0 ? TeamNumber.Second : TeamNumber.First))
            .ToArray();
        var statistic = battle.Get<ManagerGameStatistic>();
        // Frags of 10, 9, 8, 7 and 6 put the players in the places 1 to 5 in the order of their
        // ids.
        for (var i = 0; i < characters.Length; i++)
            statistic.CharactersFrags[characters[i].ID] = (ushort)(10 - i);
        battle.Run(1.1);
        var players = battle.Get<ManagerNetworkModelMatchResult>().Players;
        Assert.Equal([1, 2, 3, 4, 5], players.Values.Select(player => (int)player.Place));

        // Each player has one like and may give it to himself. The fourth has no medal, so a like for him is refused and not used up.
        foreach (var (from, to) in new[] { (1, 1), (2, 1), (3, 1), (3, 2), (4, 4), (4, 2) })
            battle.Get<ManagerControllersPlayerInputs>().Inputs[from].OnReceiveLikeCharacter.Dispatch(this, new(characters[to - 1].ID));
        // Players 1, 2 and 3 like the first, whose three likes give a combo index of 1. The second
        // like of player 3 is refused, and the one that player 4 still has goes to the second.
        Assert.Equal(
            [(3, 1), (1, 0), (0, 0), (0, 0), (0, 0)],
            players.Values.Select(player => ((int)player.Likes.Value, (int)player.LikesComboIndex.Value))
        );
        Assert.Equal([true, true, true, true, false], players.Values.Select(player => player.LikeTaken.Value));
    }

    [Fact]
    public void BotsLikeTheBestToo()
    {
        using var battle = Match.TeamFight(seconds: 1, lives: 20).Begin();
        for (var bot = 0; bot < 6; bot++)
            battle.Bots.Add(-1 - bot, battle.CreateCharacter(TeamNumber.First, new(bot, 0, -27)).ID);
        battle.Run(7.5);
        var players = battle.Get<ManagerNetworkModelMatchResult>().Players;
        Assert.All(players.Values, player => Assert.Equal((true, 0), (player.IsBot, player.Likes.Value)));
        // Bots hold back at first: 6.5 seconds after the end none has given a like, and 5 seconds
        // later all six have, each to one of the first three places.
        battle.Run(5);
        Assert.Equal(6, players.Values.Where(player => player.Place <= 3).Sum(player => player.Likes.Value));
    }
}
