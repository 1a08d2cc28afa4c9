/*
 * Holds the state and events behind the battle screens. GuiModelModeScreen has the part that the
 * modes share, and the mode models derive from it. Scores, health and timers are not properties
 * here: they are components under BattleScreenKeys, to which BattleScreenTemplates binds its
 * widgets. Capture points have a model each instead, which CapturePointUIProgressBar follows.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>What the battle screens of all modes have.</summary>
public abstract class GuiModelModeScreen : GuiModelShooterBase
{
    public NotifierProperty<TeamNumber> MyTeam { get; } = new();
    public NotifierProperty<ElementsOrientation> Orientation { get; } = new();

    /// <summary>All kills of the match.</summary>
    public GUIModelKillingBoard KillingBoardModel { get; } = new();

    /// <summary>The player's own kills.</summary>
    public GUIModelKillingBoard KillingBoardBelowCrosshairModel { get; } = new();

    public ModelsComponentContainer ComponentsContainer { get; } = new();
}

/// <summary>
/// Needs no members of its own, since its scores, timer and notices are bound by component key.
/// </summary>
public class GuiModelScreenTeamFight : GuiModelModeScreen;

public class GuiModelScreenZombieEscape : GuiModelModeScreen;

public class GUIModelGameScreenCapturePoint : GuiModelModeScreen
{
    public NotifierDictionary<ID, GUIModelCapturePoint> CapturePoints { get; } = [];
}

public class GUIModelCapturePoint : GuiModelShooterBase
{
    /// <summary>
    /// Goes unchanged into the ring's Fill.
    /// </summary>
    public NotifierProperty<float> Progress { get; } = new();
    public NotifierProperty<TeamNumber> TeamOwner { get; } = new();
    public NotifierProperty<TeamNumber> TeamCaptured { get; } = new();
    /// <summary>
    /// The bar reads this while it handles TeamOwner or TeamCaptured and does not follow it, so set
    /// it before those two.
    /// </summary>
    public NotifierProperty<TeamNumber> MyTeam { get; } = new();
    /// <summary>
    /// Copied into the label once, when the bar is initialised, so it must be set before that.
    /// </summary>
    public string Name { get; set; } = "";
}

public class GuiModelGameScreenCommon : GuiModelShooterBase
{
    public GameEvent<GameEventSimpleArg<bool>> IntentUiVisible { get; } = new();
    public GameEvent<GameEventArgs> OnClickButtonMenu { get; } = new();
}

/// <summary>The component keys of the battle screens.</summary>
public static class BattleScreenKeys
{
    public const string MyTeamHp = "myTeamHP";
    public const string EnemyTeamHp = "enemyTeamHP";
    public const string CharacterHp = "characterHP";
    public const string CharacterNick = "characterNick";
    public const string MatchTimer = "matchTimmer";
    public const string LastChanceText = "lastChanceText";
    public const string BloodBattle = "bloodBattle";
    public const string LastChanceVisibility = "lastChanceVisibility";
    public const string PunchTimer = "punchTimmer";
    public const string ColorLastChance = "colorLastChance";
    public const string VisibilityProgress = "visibilityProgress";
    public const string Progress = "progress";
    public const string CountDownText = "countDownText";
    public const string CountDownActive = "countDownActive";
}
