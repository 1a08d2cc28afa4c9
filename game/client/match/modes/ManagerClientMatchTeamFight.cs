/*
 * Runs the team fight mode: the base class drives the match and calls CreateBattleScreen when play
 * starts, and this class supplies the text key and a screen bound to the match and the player's
 * team.
 */
namespace Game.Match;

public class ManagerClientMatchTeamFight(ManagerNetworkModelsMatchTeamFight models)
    : ManagerClientTeamsMatch<ModelMatchTeamFight, GuiModelScreenTeamFight>(models.Model)
{
    protected override string ModeKey => "key_mode_team_fight";

    protected override GuiControllerGameScreenTeamFight CreateBattleScreen(TeamNumber myTeam)
    {
        var screen = GuiManager.CreateDialog<GuiControllerGameScreenTeamFight>(
            GUIMap.ViewGameScreenTeamFight,
            ShowDialogOptions.DefaultScreenOption
        );
        screen.SetMatch(Model, (DefinitionMatchTeamFight)Definitions[Model.DefinitionID], myTeam);
        return screen;
    }
}
