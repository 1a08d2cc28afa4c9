/*
 * Carries button input from the bound variant view to its listeners as events, and the visibility
 * of the fire and cancel buttons the other way, as properties that the views follow.
 */
namespace EngineCore.GuiSystem;

public class GuiModelVariantPlayerInput : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickAim { get; } = new();
    public GameEvent<GameEventArgs> OnClickReload { get; } = new();
    public GameEvent<GameEventArgs> OnClickJump { get; } = new();
    public GameEvent<GameEventSimpleArg<bool>> OnInputAim { get; } = new();
    public GameEvent<GameEventSimpleArg<bool>> OnInputShooting { get; } = new();
    public ModelsComponentContainer CurrentWeaponComponentContainer { get; } = new();
    public NotifierProperty<bool> IsVisibleGunButton { get; } = new();
    public NotifierProperty<bool> IsVisibleCancelAimButton { get; } = new();
}
