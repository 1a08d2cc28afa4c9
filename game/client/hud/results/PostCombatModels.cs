/*
 * Holds the state and the events through which the post-combat screens and the video offers talk
 * to their controllers. Views raise the click events and follow the notifier properties. The lists
 * and plain properties announce nothing themselves, so a change to them reaches the view only with
 * OnUpdate.
 */
namespace EngineCore.GuiSystem;

/// <summary>What both post-combat screens show: the result and the rows of both teams.</summary>
public abstract class GUIModelPostCombatBase : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickBack { get; } = new();
    public GameEvent<GameEventArgs> OnClickNext { get; } = new();

    /// <summary>The rows and the result have been filled in.</summary>
    public GameEvent<GameEventArgs> OnUpdate { get; } = new();

    public List<ModelPlayerEndBattle> MyTeamPlayers { get; } = [];
    public List<ModelPlayerEndBattle> EnemyTeamPlayers { get; } = [];
    public ModelPlayerEndBattle MyCharacterPlayerItem { get; set; } = new();
    public MatchResult MatchResult { get; set; }
    public ID MyCharacterID { get; set; }
    /// <summary>
    /// Starts as true, so the time is meant to be seen until a controller says otherwise.
    /// </summary>
    public NotifierProperty<bool> VisualizeTaskTime { get; } = new(true);
}

public class GUIModelPostCombatScreen : GUIModelPostCombatBase;

public class GUIModelPostCombatScreenOLD : GUIModelPostCombatBase
{
    public enum States
    {
        MyStat = 0,
        TeamStat = 1,
    }

    public GameEvent<GameEventArgs> OnClickToLobby { get; } = new();
    /// <summary>
    /// Starts at the enum's zero value, MyStat, so the player's own figures are the first state.
    /// </summary>
    public NotifierProperty<States> CurrentStatState { get; } = new();
    public GUIModelTabsContainer TabContainer { get; } = new();
    public ModelPostCombatReward RewardModel { get; set; }
    public GuiModelVideoAdOffer VideoAdOffer { get; } = new();
    public NotifierProperty<bool> WatchVideoCompleted { get; } = new();
    /// <summary>
    /// GuiViewPostCombatMyStatOLD reads this in its CustomInit, so it must be set before that view
    /// is initialised.
    /// </summary>
    public ManagerRenderTextures ManagerRenderTextures { get; set; } = null!;
}

public class GuiModelVideoAdOffer : GuiModelShooterBase
{
    public NotifierProperty<bool> IsActive { get; } = new();
    public GameEvent<GameEventArgs> OnClick { get; } = new();
}

public class GuiModelVideoOfferReward : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickWatchVideo { get; } = new();
    public GameEvent<GameEventArgs> OnClickClose { get; } = new();
    public ManagerRenderTextures ManagerRenderTextures { get; set; } = null!;
}
