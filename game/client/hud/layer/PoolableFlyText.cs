using EngineCore.Pool;

namespace EngineCore.GuiSystem;

/// <summary>Stops a damage number when it goes back to its pool, also if the HUD closes in the middle of its flight.</summary>
public class PoolableFlyText : EnginePoolableObject
{
    protected override void PreDispose() => Object.Get<WidgetFlyText>()!.Uninit();
}
