/*
 * Builds a server's replication without sockets and measures one step of it with BenchmarkDotNet.
 * Start fills the battle and runs it until the old baselines exist, then DescribeTraffic prints
 * the sizes. Each Step changes the characters, hands in the clients' acknowledgements, runs the
 * sync and only then advances the tick. ClientsByCount takes the place of the UDP server: it
 * passes acknowledgements to the registered handler and counts the bytes that the sync sends.
 */
using System.Buffers.Binary;
using System.Net;
using System.Numerics;
using App.Network;
using ApplicationSystems;
using BenchmarkDotNet.Attributes;
using Engine;
using Game.Battle.Net;
using Game.Match;
using NotEngineApplication.Network.UDP;
using Tests.Replication;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace Benchmarks.Match;

/// <summary>
/// One step of a server's replication: ten characters run, turn and shoot, the state is stored, and 64 clients get a delta. It should take
/// less than 0.3 ms and allocate nothing.
/// </summary>
[MemoryDiagnoser]
[SimpleJob(warmupCount: 3, iterationCount: 5, invocationCount: 4096)] // A battle has no more than 65,535 steps.
public class Replication
{
    const int Characters = 10;
    const int Clients = 64;

    readonly BattleState<ServerAggregatorManagersNetworkModels> _battle = new();
    readonly ClientsByCount _clients = new();
    readonly ManagerNetworkServerSync _sync;
    readonly ManagerServerGameTicks _ticks;

    public Replication()
    {
        GameNetworkConfig config = new();
        ManagerPlayersBattle players = new(null!, _clients, null!, config, null!, null!, null!);
        // The connection events of ClientsByCount don't fire, so the players are entered into the
        // map by hand.
        for (ushort client = 1; client <= Clients; client++)
            players.ConnectionsIdPlayerMap.Add(client, new(new() { ID = client, PlayerState = new() }));
        _ticks = new(_battle.Snapshot);
        _sync = new(_battle.Snapshot, _clients, players, new NoEvents(), _battle.Container, config, new ManualClock());
        _sync.Initialize();
    }

    /// <summary>The age of the oldest acknowledged snapshot, in steps. At 59 almost every client needs a delta of its own.</summary>
    [Params(6, 59)]
    public int OldestBaseline { get; set; }

    /// <summary>
    /// BenchmarkDotNet runs this before it measures, so neither filling the battle nor printing the
    /// traffic counts towards the step.
    /// </summary>
    [GlobalSetup]
    public void Start()
    {
        // One counter serves the different kinds of models, so no two share an ID. A character
        // takes six (itself, a role, four weapons), which makes 60 for ten characters and 69 with
        // the points and heals.
        var id = 0;
        for (var i = 0; i < Characters; i++)
        {
            var character = _battle.Get<ManagerNetworkModelsCharacters>().CreateModel("character", Next());
            character.State.Value = StateCharacter.Live;
            character.DefinitionSkinID.Value = "defSkin1";
            _battle.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks[character.ID] = $"Player {i}";
            _battle.Get<ManagerNetworkModelsRoles>().CreateModel("role", Next()).ControlledCharacterID.Value = character.ID;
            // Each new weapon replaces the previous one as the current weapon, so the thrower,
            // created last, stays in hand.
            foreach (var weapon in new[] { "gun", "gun", "gun", "thrower" })
                character.CurrentWeaponID.Value = _battle.Get<ManagerNetworkModelsWeapons>().CreateModel(weapon, Next()).ID;
        }
        for (var i = 0; i < 3; i++)
            _battle.Get<ManagerNetworkModelsCapturePoints>().CreateModel("point", Next());
        for (var i = 0; i < 6; i++)
            _battle.Get<ManagerNetworkModelsMapObject>().CreateModel("heal", Next());
        // The oldest baseline is up to 59 steps back, so enough steps must have been stored before
        // measuring. At tick 120 it is tick 61.
        while (_ticks.Tick < 120)
            Step();
        DescribeTraffic();

        ID Next() => new((ushort)++id);
    }

    [Benchmark]
    public void Step()
    {
        Play();
        // The current tick has not been sent yet, so the newest that a client can confirm is the
        // one before. With OldestBaseline 6, client 6 confirms a snapshot one step old and client
        // 5 one six steps old. Client 7 is like client 1, two steps back.
        for (ushort client = 1; client <= Clients; client++)
            _clients.Confirm(client, _ticks.Tick - 1 - client % OldestBaseline);
        // Must run before the tick advances, as the ages above are reckoned from the current tick.
        _sync.Execute();
        _ticks.Execute();
    }

    /// <summary>
    /// Changes position, directions and velocity in each step, so the deltas have something to
    /// carry. The ID shifts the angle, which makes the characters run in different directions.
    /// </summary>
    void Play()
    {
        var time = _ticks.Tick / 30f;
        foreach (var (id, character) in _battle.Get<ManagerNetworkModelsCharacters>().Models)
        {
            var (sin, cos) = MathF.SinCos(time + id.Value);
            character.Velocity.Value = new(cos * 4, 0, sin * 4);
            // The direction turns by one radian a second at speed 4, so the character runs in a
            // circle with a radius of about 4.
            character.Position.Value += character.Velocity.Value / 30;
            character.LookDirection.Value = new(sin, 0, cos);
            character.MoveDirection.Value = new(new Vector2(cos, sin));
            var weapon = _battle.Get<ManagerNetworkModelsWeapons>().Models[character.CurrentWeaponID.Value];
            weapon.IsShooting.Value = true;
            // One bullet goes in three ticks, from 30 down to 1, and then it starts over. At tick
            // 120 this is 30 - 40 % 30 = 20.
            weapon.Bullets.Value = (ushort)(30 - _ticks.Tick / 3 % 30);
        }
    }

    /// <summary>
    /// Prints two measures: the size of each manager's delta for one step, scaled to a second, and
    /// the bytes that the clients really get over 30 steps with their different baselines.
    /// </summary>
    void DescribeTraffic()
    {
        const int Second = 30;
        SNetworkWriter writer = new();
        BattleState<ServerAggregatorManagersNetworkModels> older = new();
        // Keeps the state before Play, so that the deltas below hold the changes of just one step.
        older.Snapshot.Copy(_battle.Snapshot);
        Play();
        foreach (var (id, manager) in _battle.Snapshot.Managers)
        {
            writer.SeekZero();
            manager.DeltaSerialize(older.Snapshot.Managers[id], writer);
            // A delta of 12 bytes prints as 360. The leading slashes mark the line as a remark for
            // BenchmarkDotNet, which reads its results from this output.
            Console.WriteLine($"// {(NetworkManagersID)id}: {writer.Position * Second} bytes a second");
        }
        // The steps of the setup have already been counted, so the sum starts afresh.
        _clients.Bytes = 0;
        for (var step = 0; step < Second; step++)
            Step();
        Console.WriteLine($"// With all headers but those of UDP: {_clients.Bytes / Clients} bytes a second for each client");
    }

    sealed class NoEvents : IServerSenderGlobalData
    {
        public void SendMessageToClient(ushort connectionID) { }

        public void Clear() { }
    }

    /// <summary>Counts what clients would get.</summary>
    sealed class ClientsByCount : IUDPServer
    {
        const int Header = 8;

        readonly Dictionary<byte, NetworkHandler> _handlers = [];
        /// <summary>
        /// Confirm overwrites these two bytes and rewinds the reader of the one message, so that
        /// acknowledging adds no garbage to the measurement.
        /// </summary>
        readonly byte[] _confirmed = new byte[sizeof(ushort)];
        readonly NetMessage _confirmation;
        readonly SNetworkWriter _writer = new(new byte[ushort.MaxValue]);

        public ClientsByCount() => _confirmation = new(new(_confirmed));

        public event Action<ushort>? OnClientConnected
        {
            add { }
            remove { }
        }

        public event Action<ushort>? OnClientDisconnected
        {
            add { }
            remove { }
        }

        public HashSet<ushort> Connections { get; } = [];

        public long Bytes { get; set; }

        public IPAddress? GetClientAddress(ushort connectionID) => null;

        /// <summary>
        /// Acts as if the client had acknowledged this tick. The handler for ClientSyncTicks must
        /// be registered by then, or the lookup throws.
        /// </summary>
        public void Confirm(ushort client, int tick)
        {
            // In the first steps of the setup the age exceeds the tick; -5 becomes 0 instead of
            // wrapping to 65,531.
            BinaryPrimitives.WriteUInt16LittleEndian(_confirmed, (ushort)Math.Max(tick, 0));
            _confirmation.ConnectionID = client;
            _confirmation.Reader.SeekZero();
            _handlers[NetMsgType.ClientSyncTicks](_confirmation);
        }

        /// <summary>
        /// Serializes the message as a real server would have to, so this cost is part of the step,
        /// but only its length is kept. The writer starts over each time and its buffer is reused.
        /// </summary>
        public void SendMessageToClientByChannel(byte messageID, ushort connectionID, Channels channel, SMessageBase message)
        {
            _writer.SeekZero();
            message.Serialize(_writer);
            Bytes += _writer.Position + Header;
        }

        /// <summary>
        /// Holds one handler for a message type; a second registration throws.
        /// </summary>
        public void RegisterNetworkHandler(byte msgType, NetworkHandler handler) => _handlers.Add(msgType, handler);

        public void UnregisterNetworkHandler(byte msgType, NetworkHandler handler) => _handlers.Remove(msgType);

        public void StartServer(int port) { }

        public void StopServer() { }

        public void DisconnectAll() { }

        public void DisconnectClient(ushort connectionID, DisconnectReason reason) { }

        public DisconnectReason? GetDisconnectReason(ushort connectionID) => null;
    }
}
