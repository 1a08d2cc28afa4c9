/*
 * Binds the parts of the touch input screen to their models and shows the set of buttons that fits
 * the weapon. Both joysticks are bound from the start, whichever one is in use. InputVariants and
 * the other properties have to be filled before CustomInit, which begins to follow the model.
 */
namespace EngineCore.GuiSystem;

public class GUIViewPlayerInputScreen : GuiViewShooterBase<GUIModelPlayerInputScreen>
{
    GuiViewInputVariantBase? _currentInputVariant;

    public record InputVariantSettings(string ID, GuiViewInputVariantBase Variant);

    public Transform CrosshairAnchor { get; set; } = null!;
    public GuiComponentedView Components { get; set; } = null!;
    public GuiViewLayoutAggregator LayoutAggregator { get; set; } = null!;
    public GuiViewStaticJoystick JoystickStatic { get; set; } = null!;
    public GuiViewCenteredTouchStartJoystick JoystickCentered { get; set; } = null!;
    public List<InputVariantSettings> InputVariants { get; } = [];
    public Group InventoryGroup { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(JoystickCentered, ViewModel.ModelCenteredJoystick);
        AddInnerView(JoystickStatic, ViewModel.ModelStaticJoystick);
        SubscribeAggregator.Follow(ViewModel.Crosshair, PlaceCrosshair);
        SubscribeAggregator.Follow(ViewModel.InputVariantID, ChangeVariant);
        // Only the transparency changes, so the inventory's objects stay active and keep their
        // state.
        SubscribeAggregator.Follow(ViewModel.InventoryVisibly, isVisible => InventoryGroup.Alpha = isVisible ? 1 : 0);
        AddInnerView(LayoutAggregator, ViewModel.LayoutModel);
        AddInnerView(Components, ViewModel.ComponentContainer);
    }

    /// <summary>
    /// Forgotten here, so that the next initialisation doesn't try to remove a view bound during
    /// this one.
    /// </summary>
    protected override void CustomUninit() => _currentInputVariant = null;

    void PlaceCrosshair(Transform? crosshair)
    {
        if (crosshair.Exists())
            AddChild(crosshair, CrosshairAnchor);
    }

    void ChangeVariant(string? id)
    {
        // The old set is unbound first, so that only one set of buttons writes to the shared input
        // model.
        if (_currentInputVariant is not null)
            RemoveInnerView(_currentInputVariant);
        // A null or unknown id finds nothing; all sets are then deactivated and none is bound.
        _currentInputVariant = InputVariants.Find(settings => settings.ID == id)?.Variant;
        foreach (var settings in InputVariants)
            settings.Variant.SetActive(settings.ID == id);
        if (_currentInputVariant is not null)
            AddInnerView(_currentInputVariant, ViewModel.InputVariantModel);
    }
}
