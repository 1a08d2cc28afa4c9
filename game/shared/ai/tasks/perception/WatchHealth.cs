namespace Game.Match;

/// <summary>Keeps a flag set for some seconds after each drop in health. Never ends.</summary>
public sealed class WatchHealth(Parameter<int> health, Parameter<bool> hasDropped, float seconds) : AiAction
{
    int _lastHealth;
    float _clearAt;

    protected override void Execute()
    {
        _lastHealth = health.Value;
        _clearAt = 0;
    }

    protected override void Update()
    {
        if (health.Value < _lastHealth)
            _clearAt = Elapsed + seconds;
        _lastHealth = health.Value;
        hasDropped.Value = Elapsed < _clearAt;
    }
}
