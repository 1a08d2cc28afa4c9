using System.Numerics;
using Core.EventSystem;
using Engine;
using Game.Match;

namespace Tests.ClientMatch;

/// <summary>Compares where a player believed to be in each tick with what the server says of it later.</summary>
sealed class Beliefs
{
    /// <summary>Metres that nobody notices.</summary>
    const float Nothing = 0.01f;

    readonly HeadlessClient _player;
    readonly ManagerPrediction _prediction;
    readonly ManagerClientTicksServerOvertaking _overtaking;
    readonly Dictionary<ushort, Vector3> _places = [];
    int _corrections;
    float _error;
    ushort? _wrongSince;

    public Beliefs(PlayedBattle battle, HeadlessClient player)
    {
        _player = player;
        (_prediction, _overtaking) = (player.Get<ManagerPrediction>(), player.Get<ManagerClientTicksServerOvertaking>());
        _corrections = _prediction.OutOfSyncCount;
        player.Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.AddSubscription(Compare);
        battle.Framed += Note;
    }

    /// <summary>How far the player was off each time when he was put right, in metres.</summary>
    public List<float> Corrections { get; } = [];

    /// <summary>Seconds until both sides agreed again, at worst.</summary>
    public double LongestError { get; private set; }

    void Note()
    {
        _places[_overtaking.OvertakingWorldID] = _player.Position;
        if (_prediction.OutOfSyncCount != _corrections)
            Corrections.Add(_error);
        _corrections = _prediction.OutOfSyncCount;
    }

    void Compare(object sender, GameEventSimpleArg<ushort> tick)
    {
        if (_player.Character is not { } character || !_places.TryGetValue(tick.value, out var believed))
            return;
        _error = Vector3.Distance(believed, character.Position.Value);
        if (_error <= Nothing)
        {
            _wrongSince = null;
            return;
        }
        _wrongSince ??= tick.value;
        LongestError = Math.Max(LongestError, (tick.value - _wrongSince.Value) * World.FixedStep);
    }
}
