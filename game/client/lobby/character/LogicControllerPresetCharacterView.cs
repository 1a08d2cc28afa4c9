/*
 * Creates the 3D character and dresses it from the selected preset. A change of SelectedPreset
 * reaches HandleChangePreset, which moves the equipment subscriptions to that preset's last weapon
 * and skin. Their values go through TryOnEquipment to the character.
 */
namespace Game.Client;

/// <summary>A 3D character that follows the skin and the last weapon of the selected preset.</summary>
public class LogicControllerPresetCharacterView(
    IFactory3dView characterFactory,
    ManagerPresets managerPresets,
    IModelArmorySession modelArmorySession
) : LogicControllerBase
{
    /// <summary>
    /// Kept apart from SubscribeAggregator, so that a change of preset can drop the old equipment
    /// subscriptions without ending the one on SelectedPreset.
    /// </summary>
    readonly SubscribeAggregator _presetSubscribe = new();

    public IView3dCharacter Character3d { get; private set; } = null!;

    public void DoRotate(Vector2 delta) => Character3d.DoRotate(delta);

    public void TryOnEquipment(string? definitionId) => Character3d.SetPreviewItem(definitionId);

    protected override void CustomInit()
    {
        Character3d = characterFactory.CreateCharacterView();
        SubscribeAggregator.Follow(modelArmorySession.ArmorySession.SelectedPreset, HandleChangePreset);
    }

    protected override void CustomUninit()
    {
        Character3d?.Dispose();
        _presetSubscribe.Unsubscribe();
    }

    void HandleChangePreset(string presetId)
    {
        // The id can still be empty here, because the hub initialises this view before it picks a
        // default preset.
        var preset = presetId.Length == 0 ? managerPresets.GetActualPresets()[0] : managerPresets.GetPreset(presetId);
        _presetSubscribe.Unsubscribe();
        _presetSubscribe.Follow(preset.lastWeapon, TryOnEquipment);
        if (preset.slots.Find(slot => slot.type == TypeItem.Skin) is { } skin)
            _presetSubscribe.Follow(skin.content, TryOnEquipment);
    }
}
