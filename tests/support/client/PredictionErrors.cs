using Core.EventSystem;

namespace Tests.ClientMatch;

/// <summary>Compares the position that a player predicted for each tick with the server's later one.</summary>
public sealed class PredictionErrors
{
    /// <summary>In metres. Smaller errors are not corrected.</summary>
    public const float Noticeable = 0.15f;

    readonly HeadlessClient _player;
    readonly ManagerPrediction _prediction;
    readonly Dictionary<ushort, Vector3> _places = [];
    int _corrections;
    float _error;
    ushort? _wrongSince;

    public PredictionErrors(PlayedBattle battle, HeadlessClient player)
    {
        _player = player;
        _prediction = player.Get<ManagerPrediction>();
        _corrections = _prediction.OutOfSyncCount;
        player.Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.AddSubscription(Compare);
        battle.Framed += Note;
    }

    /// <summary>The error in metres at each correction.</summary>
    public List<float> Corrections { get; } = [];

    /// <summary>In metres.</summary>
    public float LargestError { get; private set; }

    /// <summary>The longest time in seconds for which the error was noticeable.</summary>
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
