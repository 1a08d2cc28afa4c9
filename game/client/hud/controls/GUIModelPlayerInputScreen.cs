/*
 * State shared by the input screen's controller and view: the controller writes crosshair, variant
 * and inventory, and the view follows them.
 */
namespace EngineCore.GuiSystem;

public class GUIModelPlayerInputScreen : GuiModelShooterBase
{
    public GuiModelJoystickBase ModelCenteredJoystick { get; } = new();
    public GuiModelJoystickBase ModelStaticJoystick { get; } = new();
    /// <summary>
    /// Raises its event even when the same transform is set again, so the view attaches it once
    /// more.
    /// </summary>
    public NotifierProperty<Transform?> Crosshair { get; } = new(TypeDispatchEventMode.Always);
    public Dictionary<ID, ModelWeapon> InventoryItemsModels { get; } = [];
    public ModelsComponentContainer ComponentContainer { get; } = new();
    public GuiModelLayoutAggregator LayoutModel { get; } = new();
    public GuiModelVariantPlayerInput InputVariantModel { get; } = new();
    public NotifierProperty<string?> InputVariantID { get; } = new();
    public NotifierProperty<bool> InventoryVisibly { get; } = new(true);
}
