namespace EngineCore.GuiSystem;

/// <summary>The buttons that all weapons share. They act on the press, since a click would come too late in a fight.</summary>
public abstract class GuiViewInputVariantBase : GuiViewShooterBase<GuiModelVariantPlayerInput>
{
    readonly GameEventSimpleArg<bool> _args = new(false);

    public PointerEvents JumpButton { get; set; } = null!;
    public PointerEvents AimButton { get; set; } = null!;
    public PointerEvents? ReloadButton { get; set; }
    public GuiComponentedView CurrentWeaponStatusWidget { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(CurrentWeaponStatusWidget, ViewModel.CurrentWeaponComponentContainer);
        JumpButton.Down += Jump;
        ReloadButton?.Down += Reload;
    }

    protected override void CustomUninit()
    {
        JumpButton.Down -= Jump;
        ReloadButton?.Down -= Reload;
        // A button that is unbound while it is held never reports its release.
        Raise(ViewModel.OnInputShooting, false);
    }

    protected void Raise(GameEvent<GameEventSimpleArg<bool>> input, bool value)
    {
        _args.value = value;
        input.Dispatch(this, _args);
    }

    void Jump(Pointer pointer) => ViewModel.OnClickJump.Dispatch(this, GameEventArgs.Empty);

    void Reload(Pointer pointer) => ViewModel.OnClickReload.Dispatch(this, GameEventArgs.Empty);
}
