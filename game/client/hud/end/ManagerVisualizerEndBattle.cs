namespace Game.Match;

/// <summary>Runs the presentation at the end of a battle.</summary>
public class ManagerVisualizerEndBattle(Container container) : IDisposable
{
    public const string Variant1 = "variant1";

    EndBattleVisualizeVariant1? _variant;

    /// <summary>Returns the event that is raised when the player has left the last step.</summary>
    public GameEvent<GameEventArgs> Start(string variant, EndBattleClientContextSimple context)
    {
        if (_variant is not null)
            throw new InvalidOperationException($"{this}. visualizer already running");
        if (variant != Variant1)
            throw new NotImplementedException($"{this}. Not implemented variant: {variant}");
        _variant = container.Make<EndBattleVisualizeVariant1>();
        _variant.Start(context);
        return _variant.OnCompleted;
    }

    public void Stop()
    {
        var variant = _variant;
        _variant = null;
        variant?.Stop();
    }

    public void Dispose() => Stop();
}
