/*
 * Tells the views of capture points which team the player is on. The team is also stored, so that
 * a point whose view is made later gets it in InitView.
 */
using Client.Views;

namespace Game.Views;

public class ManagerViewCapturePoints(ManagerNetworkModelsCapturePoints managerModel)
    : ManagerViewsBase<ModelCapturePoint, ClientControllerCapturePoint>(managerModel)
{
    TeamNumber _myTeam;

    public void SetMyTeam(TeamNumber team)
    {
        _myTeam = team;
        foreach (var point in ViewControllers)
            point.SetMyTeam(team);
    }

    protected override void InitView(ClientControllerCapturePoint view, Transform owner, ModelCapturePoint model, IDefinition definition)
    {
        base.InitView(view, owner, model, definition);
        view.SetMyTeam(_myTeam);
    }
}
