/*
 * Feeds the battle screen of a capture-point match. SetMatch runs first, since it stores the
 * player's team, which CreateCapturePoint then copies into each new entry. From there each entry
 * follows its point by itself, and the two Change methods write single values by id.
 */
namespace EngineCore.GuiSystem;

/// <summary>Adds the state of each capture point to the team scores.</summary>
public class GUIControllerGameScreenCapturePoint : GuiControllerTeamsScreen<GUIModelGameScreenCapturePoint>
{
    public void SetMatch(ModelMatchCapturePoint match, DefinitionMatchCapturePoint definition, TeamNumber myTeam)
    {
        ViewModel.MyTeam.Value = myTeam;
        SetMaxHpTeam(definition.teamHealthPoints);
        FollowMatch(match, match.TeamFirstHealth, match.TeamSecondHealth);
    }

    public void CreateCapturePoint(ModelCapturePoint point, DefinitionCapturePoint definition)
    {
        var entry = new GUIModelCapturePoint { Name = definition.Name };
        entry.MyTeam.Value = ViewModel.MyTeam.Value;
        // The new value is ignored, because the bar needs the result of GetProgress rather than
        // the raw points.
        SubscribeAggregator.Follow(point.Points, _ => entry.Progress.Value = point.GetProgress());
        SubscribeAggregator.Follow(point.TeamOwner, team => entry.TeamOwner.Value = team);
        SubscribeAggregator.Follow(point.TeamCaptured, team => entry.TeamCaptured.Value = team);
        // Added once its subscriptions are in place, because the view builds a bar as soon as the
        // item appears.
        ViewModel.CapturePoints.Add(point.ID, entry);
    }

    public void ChangeTeamCapturePoint(ID id, TeamNumber owner) => ViewModel.CapturePoints[id].TeamOwner.Value = owner;

    public void ChangeProgressCapturePoint(ID id, float progress) => ViewModel.CapturePoints[id].Progress.Value = progress;
}
