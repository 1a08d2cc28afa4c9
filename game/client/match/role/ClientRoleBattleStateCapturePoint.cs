namespace Game.Match;

/// <summary>Also marks the capture points while the character lives.</summary>
sealed class ClientRoleBattleStateCapturePoint(
    ClientRoleContext context,
    IDefinitionHolder definitions,
    CameraController cameraController,
    ClientRoleWatchLogic watchLogic,
    ManagerCapturePointsVisualizer visualizer
) : ClientRoleBattleState(context, definitions, cameraController, watchLogic)
{
    protected override void CustomEnter()
    {
        // Before the base, which leaves this state at once if the character is dead.
        visualizer.WatchForCharacter(Context.Character.ID, Context.Character.Model.Team.Value);
        visualizer.ChangeVisualize(true);
        base.CustomEnter();
    }

    protected override void CustomExit() => visualizer.ChangeVisualize(false);
}
