/*
 * Keeps the HUD's capture point signs in step with the match. ChangeVisualize creates or removes
 * the markers, and a routine looks up each frame which point holds the followed character, directs
 * the widget to it and sets the visibility of the signs. The routine reads plain fields, so a
 * change of character or of the widget's setting shows when it next runs.
 */
using Client.Views;
using Game.Views;

namespace Game.Match;

/// <summary>Marks the capture points on the HUD. The one that the player stands on has a widget in place of its marker.</summary>
public class ManagerCapturePointsVisualizer(
    ManagerViewCapturePoints viewCapturePoints,
    GuiControllerGameHud2D hud,
    ClientViewConfig clientViewConfig,
    CameraController camera,
    IProcessAggregator processAggregator
) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    TeamNumber _myTeam;
    ID _characterID;
    bool _showsMarkers;
    bool _showsWidget = true;

    public void Initialize()
    {
        hud.ControllerCapturePointCurrentCaptured.SetEnv(clientViewConfig, camera);
        processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FollowCharacter));
    }

    public void Dispose()
    {
        _subscriber.Unsubscribe();
        processAggregator.Uninit();
    }

    /// <summary>
    /// Call it before the markers are shown: a marker receives the team once, in AddMarker, while
    /// the widget receives it every frame.
    /// </summary>
    public void WatchForCharacter(ID characterID, TeamNumber team)
    {
        _characterID = characterID;
        _myTeam = team;
    }

    public void ChangeVisualize(bool isShown)
    {
        // A repeated call must stop here, or the points would be added twice and the HUD's
        // dictionary would throw.
        if (_showsMarkers == isShown)
            return;
        _showsMarkers = isShown;
        if (!isShown)
        {
            _subscriber.Unsubscribe();
            hud.RemoveAllCapturePoints();
            return;
        }
        _subscriber.ListenEvent(viewCapturePoints.OnCreateView, (_, args) => AddMarker(args.Value));
        foreach (var point in viewCapturePoints.ViewControllers)
            AddMarker(point);
    }

    public void ChangeVisualizeCapturePointWidget(bool isShown) => _showsWidget = isShown;

    void AddMarker(ClientControllerCapturePoint point)
    {
        var marker = hud.CreateCapturePoint(point.ID);
        marker.SetEnv(clientViewConfig, camera);
        marker.WatchForViewCapturePoint(point, _myTeam);
    }

    void FollowCharacter()
    {
        var occupied = FindOccupiedPoint();
        var widget = hud.ControllerCapturePointCurrentCaptured;
        if (occupied is not null)
            widget.WatchForViewCapturePoint(occupied, _myTeam);
        // On a point that is already captured, neither sign shows: the widget is hidden here and
        // the marker below.
        widget.ChangeVisibility(_showsWidget && occupied is { Model.State.Value: not StateCapturePoint.Captured });
        // With no occupied point the comparison is against null, so every marker shows.
        foreach (var (id, marker) in hud.CapturePoints)
            marker.ChangeVisibility(id != occupied?.ID);
    }

    ClientControllerCapturePoint? FindOccupiedPoint()
    {
        foreach (var point in viewCapturePoints.ViewControllers)
            if (point.Model.EntitiesOnPoint.Contains(_characterID))
                return point;
        return null;
    }
}
