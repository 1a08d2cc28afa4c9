/*
 * Holds the state that the HUD layer's controllers write and its views show. Notifier properties,
 * notifier dictionaries and the event tell the views about a change; plain properties such as
 * Camera and Definition tell nobody, so they must be filled before a view reads them.
 */
namespace EngineCore.GuiSystem;

public class GuiModelGameHud2D : GuiModelShooterBase
{
    public GameEvent<GameEventArgsSpawnHpChangeText> OnCreateHpChangeText { get; } = new();
    public NotifierDictionary<ID, ModelsComponentContainer> CapturePoints { get; } = [];
    public NotifierDictionary<ID, GuiModelCharacterInfoPanel> CharacterHpBarModels { get; } = [];

    /// <summary>The middle of the screen. The view fills it in.</summary>
    public Transform CenterPivot { get; set; } = null!;

    public CameraController Camera { get; set; } = null!;
    public ModelsComponentContainer CurrentCapturedPointModel { get; } = new();
    public GuiModelAttackVisualizer ModelAttackVisualizer { get; } = new();
}

/// <summary>
/// It is mutable because GuiControllerGameHud2D refills one instance for all numbers.
/// </summary>
public class GameEventArgsSpawnHpChangeText : GameEventArgs
{
    public string Text { get; set; } = "";
    public Vector3 SpawnPosition { get; set; }
    public CharacterHitType HitType { get; set; }
}

public class ModelComponentID : ModelComponentBase
{
    public NotifierProperty<ID> ID { get; } = new();
}

public class GUIModelProgressBar : GuiModelShooterBase
{
    /// <summary>
    /// For a character it is health as a share of the maximum: 75 of 100 gives 0.75, and at 0 the
    /// panel's view fades the plate.
    /// </summary>
    public NotifierProperty<float> Progress { get; } = new();
    public NotifierProperty<Camera?> GameCamera { get; } = new();

    /// <summary>What it follows in the world.</summary>
    public NotifierProperty<Transform?> Pivot { get; } = new();
}

public class GuiModelCharacterInfoPanel : GUIModelProgressBar
{
    /// <summary>
    /// GuiControllerCharacterInfoPanel sets it in CustomInit; the view takes its colours and fade
    /// times from it.
    /// </summary>
    public DefinitionVisualizeHpBar Definition { get; set; } = null!;
    public NotifierProperty<UnionType> Union { get; } = new();
    public NotifierProperty<bool> IsVisibleHpBar { get; } = new();
    public NotifierProperty<bool> IsVisibleNick { get; } = new();
    public NotifierProperty<bool> IsVisibleArrow { get; } = new();
    public NotifierProperty<string?> Nick { get; } = new();
}

// The companion screen on the 3D layer has no content of its own.
public class GUIModelGameHud3D : GuiModelShooterBase;

public class GUIControllerGameHud3D : GuiControllerShooterBase<GUIModelGameHud3D>;

public class GUIViewGameHud3D : GuiViewShooterBase<GUIModelGameHud3D>;
