/*
 * Owns the controllers of the HUD's world-following widgets and mirrors them in the model.
 * Creating a panel or marker makes an inner controller and adds its model to a notifier
 * dictionary; GuiViewGameHud2D hears of the addition and builds the widget. Removal runs the same
 * way, so the controller dictionaries here and the model's dictionaries must change together.
 * SetCamera has to come before the first damage number, whose view reads the camera from the
 * model.
 */
using System.Diagnostics.CodeAnalysis;

namespace EngineCore.GuiSystem;

/// <summary>The layer of widgets that follow things in the world. The battle's managers decide what it shows.</summary>
public class GuiControllerGameHud2D : GuiControllerShooterBase<GuiModelGameHud2D>
{
    /// <summary>
    /// One instance is refilled for each number, so a listener must read it during the dispatch and
    /// not keep it.
    /// </summary>
    readonly GameEventArgsSpawnHpChangeText _argsHpChange = new();

    public Dictionary<ID, GuiControllerCharacterInfoPanel> CharacterHpBarControllers { get; } = [];
    public Dictionary<ID, GuiControllerCapturePoint> CapturePoints { get; } = [];

    /// <summary>The widget of the point that the player stands on.</summary>
    public GuiControllerCapturePoint ControllerCapturePointCurrentCaptured { get; private set; } = null!;

    public GuiControllerAttackVisualizer AttackVisualizer { get; private set; } = null!;

    public Transform CenterPivot => ViewModel.CenterPivot;

    public void SetCamera(CameraController camera)
    {
        ViewModel.Camera = camera;
        ViewModel.ModelAttackVisualizer.Camera = camera;
    }

    public GuiControllerCapturePoint CreateCapturePoint(ID id)
    {
        var marker = CreateInnerController<GuiControllerCapturePoint, ModelsComponentContainer>();
        CapturePoints.Add(id, marker);
        // The view builds its marker on this addition, so the controller and its model must exist
        // by now. A repeated id throws one line earlier.
        ViewModel.CapturePoints.Add(id, marker.ViewModel);
        return marker;
    }

    public void RemoveAllCapturePoints()
    {
        foreach (var marker in CapturePoints.Values)
            RemoveInnerController(marker);
        CapturePoints.Clear();
        ViewModel.CapturePoints.Clear();
    }

    public void CreateFlyTextHpChange(int damage, CharacterHitType hitType, Vector3 position)
    {
        _argsHpChange.Text = $"{damage}";
        _argsHpChange.SpawnPosition = position;
        _argsHpChange.HitType = hitType;
        ViewModel.OnCreateHpChangeText.Dispatch(this, _argsHpChange);
    }

    public GuiControllerCharacterInfoPanel CreateCharacterHpBar(ID id)
    {
        var panel = CreateInnerController<GuiControllerCharacterInfoPanel, GuiModelCharacterInfoPanel>();
        ViewModel.CharacterHpBarModels.Add(id, panel.ViewModel);
        CharacterHpBarControllers.Add(id, panel);
        return panel;
    }

    public bool TryGetCharacterHpBar(ID id, [NotNullWhen(true)] out GuiControllerCharacterInfoPanel? panel) =>
        CharacterHpBarControllers.TryGetValue(id, out panel);

    public void RemoveCharacterHpBar(ID id)
    {
        // The indexer throws for an id without a panel, so the caller must know that there is one.
        RemoveInnerController(CharacterHpBarControllers[id]);
        CharacterHpBarControllers.Remove(id);
        ViewModel.CharacterHpBarModels.Remove(id);
    }

    protected override void CustomInit()
    {
        AttackVisualizer = CreateInnerController<GuiControllerAttackVisualizer, GuiModelAttackVisualizer>(ViewModel.ModelAttackVisualizer);
        ControllerCapturePointCurrentCaptured = CreateInnerController<GuiControllerCapturePoint, ModelsComponentContainer>(
            ViewModel.CurrentCapturedPointModel
        );
    }
}
