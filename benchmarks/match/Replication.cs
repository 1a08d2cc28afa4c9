using System.Numerics;
using App.Network;
using ApplicationSystems;
using BenchmarkDotNet.Attributes;
using Game.Match;
using Tests.Replication;

namespace Benchmarks.Match;

/// <summary>
/// One step of a server's replication: ten characters run, turn and shoot; the snapshot is stored and 64 clients get their difference.
/// To take less than 0.3 ms and allocate nothing.
/// </summary>
[MemoryDiagnoser]
[ShortRunJob]
public class Replication
{
    const int Characters = 10;
    const int Clients = 64;
    const int Stored = 60;

    readonly BattleState<ServerAggregatorManagersNetworkModels> _battle = new();
    readonly AggregatorModelsPoolableWrapper<ServerAggregatorManagersNetworkModels>?[] _ring = new AggregatorModelsPoolableWrapper<ServerAggregatorManagersNetworkModels>?[Stored];
    readonly SharedDeltas _deltas = new();
    readonly byte[] _buffer = new byte[ushort.MaxValue];
    readonly SNetworkWriter _writer;
    readonly SNetworkReader _reader;
    GameStateSnapshotPool<ServerAggregatorManagersNetworkModels> _pool = null!;
    ushort _tick;

    public Replication()
    {
        _writer = new(_buffer);
        _reader = new(_buffer);
    }

    /// <summary>Clients have acknowledged states of up to this many steps ago. Usual are a few; at worst hardly two share one.</summary>
    [Params(6, Stored - 1)]
    public int OldestBaseline { get; set; }

    [GlobalSetup]
    public void Start()
    {
        _pool = new(_battle.Container, _battle.Snapshot);
        var id = 0;
        for (var i = 0; i < Characters; i++)
        {
            var character = _battle.Get<ManagerNetworkModelsCharacters>().CreateModel("character", Next());
            character.State.Value = StateCharacter.Live;
            character.DefinitionSkinID.Value = "defSkin1";
            _battle.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks[character.ID] = $"Player {i}";
            _battle.Get<ManagerNetworkModelsRoles>().CreateModel("role", Next()).ControlledCharacterID.Value = character.ID;
            foreach (var weapon in new[] { "gun", "gun", "gun", "thrower" })
                character.CurrentWeaponID.Value = _battle.Get<ManagerNetworkModelsWeapons>().CreateModel(weapon, Next()).ID;
        }
        for (var i = 0; i < 3; i++)
            _battle.Get<ManagerNetworkModelsCapturePoints>().CreateModel("point", Next());
        for (var i = 0; i < 6; i++)
            _battle.Get<ManagerNetworkModelsMapObject>().CreateModel("heal", Next());
        while (_tick < Stored * 2)
            Step();
        DescribeTraffic();

        ID Next() => new((ushort)++id);
    }

    [Benchmark]
    public uint Step()
    {
        Play();
        Store();
        _deltas.Clear();
        uint bytes = 0;
        for (var client = 0; client < Clients && _tick > Stored; client++)
        {
            _writer.SeekZero();
            _deltas.Write(Baseline(client), _battle.Snapshot, _writer);
            bytes += _writer.Position;
        }
        return bytes;
    }

    void Play()
    {
        _battle.Snapshot.SetTick(++_tick);
        var time = _tick / 30f;
        foreach (var (id, character) in _battle.Get<ManagerNetworkModelsCharacters>().Models)
        {
            var (sin, cos) = MathF.SinCos(time + id.Value);
            character.Velocity.Value = new(cos * 4, 0, sin * 4);
            character.Position.Value += character.Velocity.Value / 30;
            character.LookDirection.Value = new(sin, 0, cos);
            character.MoveDirection.Value = new(new Vector2(cos, sin));
            var weapon = _battle.Get<ManagerNetworkModelsWeapons>().Models[character.CurrentWeaponID.Value];
            weapon.IsShooting.Value = true;
            weapon.Bullets.Value = (ushort)(30 - _tick / 3 % 30);
        }
    }

    void Store()
    {
        _writer.SeekZero();
        _battle.Snapshot.Serialize(_writer);
        _reader.SeekZero();
        ref var place = ref _ring[_tick % Stored];
        if (place is not null)
            _pool.DisposeItem(place);
        place = _pool.GetItem();
        place.Value.Deserialize(_reader);
    }

    ServerAggregatorManagersNetworkModels Baseline(int client) => _ring[(_tick - 1 - client % OldestBaseline) % Stored]!.Value;

    void DescribeTraffic()
    {
        var from = Baseline(3);
        foreach (var (id, manager) in _battle.Snapshot.Managers)
        {
            _writer.SeekZero();
            manager.DeltaSerialize(from.Managers[id], _writer);
            Console.WriteLine($"// {(NetworkManagersID)id}: {_writer.Position} bytes");
        }
        _writer.SeekZero();
        _battle.Snapshot.DeltaSerialize(from, _writer);
        Console.WriteLine($"// One difference: {_writer.Position} bytes, {_writer.Position * 30 / 1000f} KB a second for each client");
    }
}
