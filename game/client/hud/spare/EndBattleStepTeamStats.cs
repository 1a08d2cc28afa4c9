/*
 * Opens the post-combat screen on entry, fills it from the match result in the context and closes
 * it on exit. Clicks on the screen reach listeners through the step's own two events.
 */
using MiniFsm;

namespace Game.Match;

/// <summary>A step with the team lists alone. The presentation uses <see cref="EndBattleStepScreenPostCombatOLD"/> instead.</summary>
public class EndBattleStepTeamStats(EndBattleClientContextSimple context, GUIManager guiManager) : FsmBaseState
{
    GUIControllerPostCombatScreen? _screen;

    public GameEvent<GameEventArgs> OnClickLeft { get; } = new();
    public GameEvent<GameEventArgs> OnClickRight { get; } = new();

    protected override void CustomEnter()
    {
        _screen = guiManager.CreateDialog<GUIControllerPostCombatScreen>(
            GUIMap.ViewPostCombatScreen,
            ShowDialogOptions.DefaultDialogOption
        );
        // Next counts as the right button and Back as the left, the reverse of the order in which
        // the two events are declared.
        SubscribeAggregator.Redispatch(_screen.OnClickNext, OnClickRight);
        SubscribeAggregator.Redispatch(_screen.OnClickBack, OnClickLeft);
        _screen.Show(context.ManagerMatchResult.Players.Values, context.MyCharacterID, context.MyResult);
    }

    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomExit()
    {
        _screen?.Close();
        _screen = null;
    }
}
