/*
 * Runs the capture point mode on the shared flow of team matches, supplying the role's battle
 * state, the mode's text key and the battle screen. The base class calls CreateBattleScreen when
 * play starts, with the team of the player's character.
 */
using Game.Views;

namespace Game.Match;

public class ManagerClientMatchCapturePoint(
    ManagerNetworkModelsMatchCapturePoint models,
    ManagerNetworkModelsCapturePoints points,
    ManagerViewCapturePoints pointViews
) : ManagerClientTeamsMatch<ModelMatchCapturePoint, GUIModelGameScreenCapturePoint>(models.Model)
{
    private protected override Type RoleBattleState => typeof(ClientRoleBattleStateCapturePoint);

    protected override string ModeKey => "key_mode_capture_point";

    protected override GUIControllerGameScreenCapturePoint CreateBattleScreen(TeamNumber myTeam)
    {
        var screen = GuiManager.CreateDialog<GUIControllerGameScreenCapturePoint>(
            GUIMap.ViewGameScreenCapturePoint,
            ShowDialogOptions.DefaultScreenOption
        );
        screen.SetMatch(Model, (DefinitionMatchCapturePoint)Definitions[Model.DefinitionID], myTeam);
        // Only the points known at this moment get a widget here, so their models must have
        // arrived before play starts.
        foreach (var (_, point) in points.Models)
            screen.CreateCapturePoint(point, (DefinitionCapturePoint)Definitions[point.DefinitionID]);
        pointViews.SetMyTeam(myTeam);
        return screen;
    }
}
