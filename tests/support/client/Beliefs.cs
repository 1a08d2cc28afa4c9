using System.Numerics;
using Core.EventSystem;
using Engine;
using Game.Match;

namespace Tests.ClientMatch;

/// <summary>Compares where a player believed to be in each tick with what the server says of it later.</summary>
public sealed class Beliefs
{
    /// <summary>Metres. For less nobody is put right.</summary>
    public const float Noticeable = 0.15f;

    readonly HeadlessClient _player;
    readonly ManagerPrediction _prediction;
    readonly Dictionary<ushort, Vector3> _places = [];
    int _corrections;
    float _error;
    ushort? _wrongSince;

    public Beliefs(PlayedBattle battle, HeadlessClient player)
    {
        _player = player;
        _prediction = player.Get<ManagerPrediction>();
        _corrections = _prediction.OutOfSyncCount;
        player.Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.AddSubscription(Compare);
        battle.Framed += Note;
    }

    /// <summary>How far the player was off each time when he was put right, in metres.</summary>
    public List<float> Corrections { get; } = [];

    /// <summary>Metres.</summary>
    public float LargestError { get; private set; }

    /// <summary>Seconds until both sides agreed again, at worst. Small differences don't count.</summary>
    public double LongestError { get; private set; }

    void Note()
    {
        _places[_player.Input.InputClient.ToStateID] = _player.Position;
        if (_prediction.OutOfSyncCount != _corrections)
            Corrections.Add(_error);
        _corrections = _prediction.OutOfSyncCount;
    }

    void Compare(object sender, GameEventSimpleArg<ushort> tick)
    {
        if (_player.Character is not { } character || !_places.TryGetValue(tick.value, out var believed))
            return;
        _error = Vector3.Distance(believed, character.Position.Value);
        LargestError = MathF.Max(LargestError, _error);
        if (_error < Noticeable)
        {
            _wrongSince = null;
            return;
        }
        _wrongSince ??= tick.value;
        LongestError = Math.Max(LongestError, (tick.value - _wrongSince.Value) * World.FixedStep);
    }
}
