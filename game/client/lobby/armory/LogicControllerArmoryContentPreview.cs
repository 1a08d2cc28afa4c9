/*
 * Keeps a soldier view from CustomInit until CustomUninit and puts a separate item view in front
 * of it when the selected item has one. Setup has to run before Initialize, which reads the
 * preset, and Preview after it, because it may fall back to the soldier.
 */
namespace Game.Client;

/// <summary>Shows the armory's selected item in 3D: alone if it has a template of its own, else on the preset's soldier.</summary>
public class LogicControllerArmoryContentPreview(IDefinitionHolder definitionHolder, IFactory3dView factory3dView) : LogicControllerBase
{
    GuiControllerArmory _controllerArmory = null!;
    ModelMetaSession _modelSession = null!;
    ManagerPresets _presets = null!;
    IView3dCharacter _viewCharacter3d = null!;
    IView3dItem? _viewItem3d;

    public LogicControllerArmoryContentPreview Setup(
        GuiControllerArmory controllerArmory,
        ModelMetaSession modelSession,
        ManagerPresets presets
    )
    {
        _controllerArmory = controllerArmory;
        _modelSession = modelSession;
        _presets = presets;
        return this;
    }

    public void Preview(string itemId)
    {
        // The previous item view is dropped and cleared first, so that an item without its own
        // template shows the soldier's texture below.
        _viewItem3d?.Dispose();
        _viewItem3d = null;
        if (definitionHolder.TryGetDefinition(itemId, out var definition) && ((DefinitionItem)definition).Preview3d is { } preview)
            _viewItem3d = factory3dView.CreateItem3dView(preview.assetId);
        else
            _viewCharacter3d.SetPreviewItem(itemId);
        _controllerArmory.SetViewRender((_viewItem3d ?? _viewCharacter3d).RenderTexture);
    }

    public void DoRotate(Vector2 delta)
    {
        // The soldier turns along even while an item view is shown in its place.
        _viewCharacter3d.DoRotate(delta);
        _viewItem3d?.DoRotate(delta);
    }

    protected override void CustomInit()
    {
        var preset = _presets.GetPreset(_modelSession.ArmorySession.SelectedPreset.Value);
        _viewCharacter3d = factory3dView.CreateCharacterView();
        // The soldier wears the preset's skin and last weapon until Preview sets something else.
        _viewCharacter3d.SetPreviewItem(preset.GetSkin());
        _viewCharacter3d.SetPreviewItem(preset.lastWeapon.Value);
    }

    protected override void CustomUninit()
    {
        _viewCharacter3d?.Dispose();
        _viewItem3d?.Dispose();
    }
}
