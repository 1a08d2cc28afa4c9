namespace EngineCore.GuiSystem;

/// <summary>A speed provider that can be replaced, to speed up animations that are already running.</summary>
public class SwitchSpeedProvider(ISpeedProvider currentProvider) : ISpeedProvider
{
    public ISpeedProvider CurrentProvider { get; set; } = currentProvider;

    public float Speed => CurrentProvider.Speed;
}
