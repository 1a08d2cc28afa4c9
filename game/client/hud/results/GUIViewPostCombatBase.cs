/*
 * Draws the results that the controller left in the model. The template supplies the rows, banners
 * and column height beforehand; each OnUpdate then refills the same rows, resizes them and
 * switches on the banner of the result. The team lists are plain lists that announce no changes,
 * so they have to be complete before OnUpdate is raised.
 */
namespace EngineCore.GuiSystem;

public abstract class GUIViewPostCombatBase<TModel> : GuiViewShooterBase<TModel>
    where TModel : GUIModelPostCombatBase
{
    const float MaxRowHeight = 72;

    [Inject]
    readonly ManagerLocalization _localization = null!;

    public Button ButtonBack { get; set; } = null!;
    public Button ButtonNext { get; set; } = null!;
    public List<GUIViewPostCombatPlayerItem> MyTeamRows { get; } = [];
    public List<GUIViewPostCombatPlayerItem> EnemyTeamRows { get; } = [];
    public Dictionary<MatchResult, SceneObject> Banners { get; } = [];
    public List<SceneObject> TaskTimeWidgets { get; } = [];

    /// <summary>The height that the rows of a team share.</summary>
    public float ColumnHeight { get; set; }

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(ButtonBack, ViewModel.OnClickBack);
        SubscribeAggregator.Raise(ButtonNext, ViewModel.OnClickNext);
        SubscribeAggregator.ListenEvent(ViewModel.OnUpdate, (_, _) => Refresh());
        SubscribeAggregator.Follow(ViewModel.VisualizeTaskTime, isShown => TaskTimeWidgets.ForEach(widget => widget.Active = isShown));
    }

    void Refresh()
    {
        // In a zombie escape nearly everybody may end up in one team.
        var longest = Math.Clamp(Math.Max(ViewModel.MyTeamPlayers.Count, ViewModel.EnemyTeamPlayers.Count), 1, MyTeamRows.Count);
        // With a column of 600 units, 5 players get rows of 72, the maximum, and 12 players get
        // rows of 50. Both teams use the longer list's height, so their rows line up. The lower
        // limit of 1 avoids dividing by zero when both lists are empty, and Math.Clamp requires at
        // least one row in MyTeamRows.
        var height = MathF.Min(MaxRowHeight, ColumnHeight / longest);
        Fill(MyTeamRows, ViewModel.MyTeamPlayers, HudStyle.Own, height);
        Fill(EnemyTeamRows, ViewModel.EnemyTeamPlayers, HudStyle.Enemy, height);
        foreach (var (result, banner) in Banners)
            banner.Active = result == ViewModel.MatchResult;
    }

    void Fill(List<GUIViewPostCombatPlayerItem> rows, List<ModelPlayerEndBattle> players, Color teamColor, float height)
    {
        for (var i = 0; i < rows.Count; i++)
        {
            // Rows without a player are hidden and kept for the next update.
            rows[i].Object.Active = i < players.Count;
            if (i < players.Count)
                rows[i].Sized(0, height).Show(players[i], teamColor, players[i].CharacterID == ViewModel.MyCharacterID, _localization);
        }
    }
}

public class GUIViewPostCombatScreen : GUIViewPostCombatBase<GUIModelPostCombatScreen>;
