/*
 * Tests how announced accounts are bound to connections, refused, replaced and dropped for
 * inactivity, on a simulated battle network whose time moves when a test runs it. The constructor
 * turns player events into text lines in a shared story, and tests compare whole stories, so the
 * order of events counts as well as their number. Tests about idleness first call StartWatching,
 * which adds activity tracking and the dropping of idle players, and then act by writing into the
 * input models it returns. A story is cleared before the part of it that is to be compared.
 */
using Core.Serialization;
using EngineCore.NotifierTypes;

namespace Tests.Replication;

public class PlayerTests
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so the network, its connection numbers and
    /// the story start afresh.
    /// </summary>
    readonly BattleNetwork _network = new();
    readonly List<string> _story = [];

    public PlayerTests()
    {
        var players = _network.Players;
        new ManagerPlayerBattleConnectDisconnectValidator(players).Initialize();
        players.OnCreatePlayer.AddSubscription((_, args) => _story.Add($"{args.value.MatchMember.ID} is new"));
        players.OnPlayerConnected.AddSubscription((_, args) => _story.Add($"{args.value.MatchMember.ID} over {args.value.ConnectionID}"));
        players.OnPlayerDisconnected.AddSubscription(
            (_, args) => _story.Add($"{args.value.MatchMember.ID} not over {args.value.ConnectionID}")
        );
    }

    [Fact]
    public void AClientPlaysForWhomTheMasterAnnounces()
    {
        BattleClient early = _network.Join(1),
            stranger = _network.Join(2);
        // Client 1 comes five seconds before his announcement and is kept waiting, not refused.
        // The stranger, who is never announced, has no answer after 6.5 seconds and a refusal
        // after 7.5, so the patience ends between the two.
        _network.Run(5);
        Assert.Null(early.Answer);
        _network.Announce(1);
        _network.Run(1.5);
        Assert.Null(stranger.Answer);
        _network.Run(1);

        Assert.Equal(["1 is new", "1 over 1"], _story);
        Assert.False(stranger.Answer!.Success);
        var answer = early.Answer!;
        Assert.Equal("Player 1", new JsonSerializer(StoredTypes.All).Deserialize<ModelPlayerState>(answer.PlayerState)!.nickName.Value);
        Assert.Equal(_network.Server.Get<IShortDefinitionManager>().StringIDToShortIDMap, answer.DefinitionShortMap);
        Assert.Empty(_network.Rig.Errors);
    }

    [Fact]
    public void RepeatedIdentificationsDoNotFloodTheLogAndTheLastStillCounts()
    {
        _network.Announce(1);
        var client = _network.Join(2);
        _network.Run(1);
        // The log is opened after the first join, so that only the repeats count. Thirty requests
        // may leave at most 15 messages, but not none.
        using var log = new OwnLog((_, _) => true);

        for (var repeat = 0; repeat < 30; repeat++)
            client.Identify(2);
        _network.Run(1);
        client.Identify(1);
        _network.Run(1);

        Assert.InRange(log.Messages.Count, 1, 15);
        Assert.True(client.Answer!.Success);
    }

    /// <summary>An answer is large and is resent until it is acknowledged, so there must not be one for each request.</summary>
    [Fact]
    public void RepeatedIdentificationsAreAnsweredSeldom()
    {
        // Counts connection events as a measure of answers. "1 not over 1" does not start with "1
        // over", so disconnections are left out.
        int CountAnswers(int player) => _story.Count(line => line.StartsWith($"{player} over"));
        _network.Announce(1);
        _network.Announce(2);
        var client = _network.Join(1);
        for (var end = _network.Rig.Clock.Now + 14; _network.Rig.Clock.Now < end; )
        {
            _network.Step();
            client.Identify(1);
        }
        Assert.Equal(3, CountAnswers(1));

        // Ten connections for the same player within 2.5 seconds get three answers together, so
        // the limit cannot be one that starts anew with each connection.
        for (var connection = 0; connection < 10; connection++)
            _network.Join(2);
        _network.Run(2.5);
        Assert.Equal(3, CountAnswers(2));
    }

    [Fact]
    public void TheLogSaysOnceWhyAPlayerWasDisconnected()
    {
        StartWatching(out _);
        using var log = new OwnLog((_, _) => true);
        _network.Run(40);
        Assert.Single(log.Messages, message => message.Contains("Player id: 1, name: Player 1, reason: Inactivity"));
    }

    [Fact]
    public void ConnectionsThatDoNotBecomePlayersAreEnded()
    {
        _network.Announce(1);
        var player = _network.Join(1);
        var stranger = _network.Join(2);
        var insistent = _network.Join(3);
        var silent = _network.Rig.AddClient();
        var console = _network.Rig.AddClient();
        _network.Players.MayStayUnidentified = connection => connection == 5;
        // Connection numbers follow the order of arrival: the three joins take 1 to 3, this client
        // 4 and the console 5, the number exempted above. Half a second between the two keeps that
        // order.
        silent.Connect();
        _network.Run(0.5);
        console.Connect();
        // Round 12 ends 13.5 seconds after the joins: the refused stranger is already cut off, the
        // silent client not yet. The insistent one asks again before each second passes, and that
        // must not keep his connection alive to the end.
        for (var second = 0; second < 42; second++)
        {
            if (insistent.Network.Connected.Value)
                insistent.Identify(3);
            _network.Run(1);
            if (second == 12)
                Assert.Equal((false, false, true), (stranger.Answer!.Success, stranger.Network.Connected.Value, silent.Connected.Value));
        }
        Assert.Equal(
            [true, false, false, true],
            new[] { player.Network, insistent.Network, silent, console }.Select(client => client.Connected.Value)
        );
        Assert.Empty(_network.Rig.Errors);
    }

    [Fact]
    public void AnAccountHasOneConnectionAndAConnectionOneAccount()
    {
        _network.Announce(1);
        _network.Announce(2);
        var first = _network.Join(1);
        _network.Run(0.5);
        var second = _network.Join(1);
        _network.Run(1);
        first.Network.Disconnect();
        _network.Run(0.5);
        // The old connection is released before the new one takes the player, and its release is
        // told once although the client also disconnects by himself.
        Assert.Equal(["1 is new", "1 over 1", "1 not over 1", "1 over 2"], _story);

        _story.Clear();
        second.Identify(2);
        _network.Run(5);
        Assert.Equal(["1 not over 2", "2 is new", "2 over 2"], _story);
        Assert.False(_network.Players.TryGetConnectedPlayerByPlayerID(1, out _));
        Assert.True(_network.Players.TryGetConnectedPlayerByPlayerID(2, out _));

        _story.Clear();
        // Identifying again as the same player releases and binds him anew on the same connection,
        // without a second "is new".
        second.Identify(2);
        _network.Run(5);
        second.Network.Disconnect();
        _network.Run(0.5);
        Assert.Equal(["2 not over 2", "2 over 2", "2 not over 2"], _story);
        Assert.Empty(_network.Players.ConnectionsIdPlayerMap);
    }

    [Fact]
    public void WhoIsReplacedByANewerConnectionGetsHisPlaceBack()
    {
        _network.Announce(1);
        _network.Announce(2);
        var victim = _network.Join(1);
        _network.Run(0.5);
        var intruder = _network.Join(1);
        _network.Run(10);
        _story.Clear();
        // The victim's connection is still open, so he gets the player back without identifying
        // again.
        intruder.Network.Disconnect();
        _network.Run(0.5);
        Assert.Equal(["1 not over 2", "1 over 1"], _story);

        intruder = _network.Join(1);
        _network.Run(10);
        _story.Clear();
        intruder.Identify(2);
        var before = victim.StatesApplied;
        _network.Run(0.5);
        Assert.Equal(["1 not over 3", "2 is new", "2 over 3", "1 over 1"], _story);
        // Being connected again must also mean receiving states. Half a second is about 15 steps,
        // and the range leaves room for delivery at its edges.
        Assert.InRange(victim.StatesApplied - before, 5, 20);

        _network.Run(5);
        intruder.Identify(1);
        // A replaced connection is kept as a possible successor for about 30 seconds: it is open
        // after 29.5 and closed after 30.5.
        _network.Run(29.5);
        Assert.True(victim.Network.Connected.Value);
        _network.Run(1);
        Assert.False(victim.Network.Connected.Value);
        Assert.True(intruder.Network.Connected.Value);
    }

    /// <summary>What a player does after 14 seconds without input, and whether it counts as activity.</summary>
    public static TheoryData<string, Action<ModelPlayerInput>, bool> Signs =>
        new()
        {
            { "nothing", _ => { }, false },
            { "looks elsewhere", input => input.InputLookDirection.Value = Vector3.UnitX, true },
            { "looks a little aside", input => input.InputLookDirection.Value = new(0.001f, 0, 1), true },
            { "walks another way", input => input.InputMoveDirection.Value = new(Vector2.UnitX), true },
            { "a thumb trembles", input => input.InputMoveDirection.Value = new(0, 126), false },
            { "is stopped", input => input.InputMoveDirection.Value = default, false },
            { "jumps", input => input.InputJump.Value = true, true },
            { "changes the weapon", input => input.OnInputWeaponChange.Dispatch(input, new(default)), true },
            { "reloads", input => input.OnReceiveRequestReloadWeapon.Dispatch(input, new()), true },
            { "shoots", input => input.ShootingModel.Value = new() { IsShooting = true }, true },
            { "lets the trigger go", input => input.ShootingModel.Value = new(), false },
            { "throws", input => input.OnReceiveRequestThrowGrenade.Dispatch(input, new(new())), true },
            { "wants to start", input => input.OnReceiveRequestStartBattle.Dispatch(input, new(new())), true },
            { "wants to respawn", input => input.OnReceiveRequestRespawn.Dispatch(input, new(new())), true },
        };

    /// <summary>
    /// Fourteen idle seconds are still allowed and sixteen are not, so player 1 survives the last
    /// two only if the deed counted as activity. Both directions are set beforehand, which makes
    /// "looks a little aside" a real change from (0, 0, 1) and "is stopped" a change from walking.
    /// The deed's name is the failure message.
    /// </summary>
    [Theory]
    [MemberData(nameof(Signs))]
    public void WhoPutsTheDeviceDownIsDisconnected(string deed, Action<ModelPlayerInput> act, bool stays)
    {
        var inputs = StartWatching(out _);
        inputs[1].InputLookDirection.Value = Vector3.UnitZ;
        inputs[1].InputMoveDirection.Value = new(Vector2.UnitY);
        _network.Run(14);
        Assert.Equal(2, _network.Players.ConnectionsIdPlayerMap.Count);

        act(inputs[1]);
        _network.Run(2);
        Assert.True(stays == _network.Players.TryGetConnectedPlayerByPlayerID(1, out _), deed);
    }

    [Fact]
    public void AHeldAimCountsForAWhileAndNotWithoutAConnection()
    {
        var inputs = StartWatching(out var activity);
        // Nobody touches the aim again, yet both players outlast the 60 seconds, four times the
        // usual patience.
        inputs[1].InputAim.Value = inputs[2].InputAim.Value = true;
        _network.Run(60);
        Assert.Equal(2, _network.Players.ConnectionsIdPlayerMap.Count);

        FollowActivity(activity);
        _network.Rig.Server.DisconnectClient(_network.Players.IdPlayersMap[1].ConnectionID);
        _network.Run(16);
        Assert.Equal(["1 not over 1", "1 is away"], _story);

        _story.Clear();
        // Player 2 is not away 88 seconds after he began to aim but is after 91, so a held aim
        // wears off in between. Player 1, whose aim is held too, was away within 16 seconds of
        // losing his connection.
        _network.Run(12);
        Assert.Empty(_story);
        _network.Run(3);
        Assert.Contains("2 is away", _story);
    }

    [Fact]
    public void ANewcomerHasTimeToReadTheStartScreen()
    {
        StartWatching(out _);
        // Role numbers equal player numbers here, so this takes the character from player 2. He
        // then stays for 29 seconds, while player 1 is dropped at the usual time, and is gone
        // after 31.
        _network.Server.Get<ManagerNetworkModelsRoles>().RemoveModel(new(2));
        _network.Run(29);
        Assert.Equal([2], _network.Players.ConnectionsIdPlayerMap.Values.Select(player => player.MatchMember.ID));
        _network.Run(2);
        Assert.Empty(_network.Players.ConnectionsIdPlayerMap);
    }

    [Fact]
    public void OnlyAnInputWakesAPlayer()
    {
        var inputs = StartWatching(out var activity);
        FollowActivity(activity);
        _network.Run(16);
        _story.Clear();

        // Both players have been dropped by now. Coming back over connection 3 binds player 2
        // again but leaves him away; the first direction does not wake him either, the change
        // after it does.
        _network.Join(2);
        _network.Run(20);
        // His client sends a first direction by itself.
        inputs[2].InputLookDirection.Value = Vector3.UnitZ;
        Assert.Equal(["2 over 3"], _story);
        inputs[2].InputLookDirection.Value = Vector3.UnitX;
        Assert.Equal(["2 over 3", "2 is back"], _story);
        _story.Clear();
        // Neither the loss of his input model nor 20 idle seconds may make him away or disconnect
        // him once the match is completed.
        inputs.Remove(2);
        _network.Server.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnMatchCompleted.Dispatch(this, new());
        _network.Run(20);
        Assert.Empty(_story);
        Assert.True(_network.Players.TryGetConnectedPlayerByPlayerID(2, out _));
    }

    /// <summary>
    /// Kept apart from StartWatching because tests that compare a story exactly would otherwise
    /// find activity lines in it.
    /// </summary>
    void FollowActivity(ManagerPlayersActivity activity) =>
        activity.OnPlayerChangeActivity.AddSubscription((_, args) => _story.Add($"{args.Key} is {(args.Value ? "back" : "away")}"));

    /// <summary>Two players, connected and active, with characters.</summary>
    NotifierDictionary<int, ModelPlayerInput> StartWatching(out ManagerPlayersActivity activity)
    {
        PlayerInputs inputs = new();
        var roles = _network.Server.Get<ManagerNetworkModelsRoles>();
        activity = new(_network.NewProcesses(), _network.Players, roles, inputs);
        activity.Initialize();
        new ManagerDropNotActivePlayers(
            activity,
            _network.Players,
            _network.Server.Get<ManagerNetworkModelGlobalGameData>(),
            _network.Rig.Server
        ).Initialize();
        for (var player = 1; player <= 2; player++)
        {
            // The role gets the player's number as its ID, which lets a test find a player's role
            // without searching.
            var role = roles.CreateModel("role", new((ushort)player));
            role.OwnerPlayerID = player;
            role.HasCharacter = true;
            _network.Announce(player);
            _network.Join(player);
            inputs.Inputs.Add(player, new() { PlayerID = player });
        }
        // Gives the joins time to finish, then drops their lines, so that callers start with two
        // connected players and an empty story.
        _network.Run(0.5);
        _story.Clear();
        return inputs.Inputs;
    }

    sealed class PlayerInputs : IPlayerInputs
    {
        /// <summary>
        /// The activity manager reads the same dictionary that StartWatching returns, so a test
        /// plays for somebody by changing his model here.
        /// </summary>
        public NotifierDictionary<int, ModelPlayerInput> Inputs { get; } = [];
    }
}
