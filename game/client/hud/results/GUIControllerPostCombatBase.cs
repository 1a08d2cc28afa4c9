/*
 * Prepares the data of a results screen: Show splits the players into own team and enemies as seen
 * from the player's own row, stores them in the model, and then raises OnUpdate for the view to
 * redraw. Derived controllers add their own events and must call the base CustomInit to keep the
 * back button working.
 */
namespace EngineCore.GuiSystem;

public abstract class GUIControllerPostCombatBase<TModel> : GuiControllerShooterBase<TModel>
    where TModel : GUIModelPostCombatBase, new()
{
    public GameEvent<GameEventArgs> OnClickBack { get; } = new();

    /// <summary>Lists the rows by team, most kills first. Without the player's own row there are no teams, and nobody is listed.</summary>
    public void Show(IReadOnlyCollection<ModelPlayerEndBattle> rows, ID myCharacterID, MatchResult result)
    {
        var mine = rows.FirstOrDefault(row => row.CharacterID == myCharacterID);
        ViewModel.MyCharacterID = myCharacterID;
        ViewModel.MatchResult = result;
        // Without an own row the item from before stays in place instead of becoming null.
        ViewModel.MyCharacterPlayerItem = mine ?? ViewModel.MyCharacterPlayerItem;
        Fill(ViewModel.MyTeamPlayers, UnionType.Union);
        Fill(ViewModel.EnemyTeamPlayers, UnionType.Enemy);
        ViewModel.OnUpdate.Dispatch(this, GameEventArgs.Empty);

        void Fill(List<ModelPlayerEndBattle> team, UnionType union)
        {
            var myTeam = mine?.Team ?? TeamNumber.Default;
            team.Clear();
            // The sort is stable: kills of 3, 5, 3 become 5, 3, 3, with the two equal players
            // still in the order of rows.
            team.AddRange(
                rows.Where(row => Game.Utilities.Utils.Match.GetUnionType(row.Team, myTeam) == union)
                    .OrderByDescending(row => row.FragCount)
            );
        }
    }

    public void VisualizeTaskTime(bool isShown) => ViewModel.VisualizeTaskTime.Value = isShown;

    protected override void CustomInit() => SubscribeAggregator.Redispatch(ViewModel.OnClickBack, OnClickBack);
}
