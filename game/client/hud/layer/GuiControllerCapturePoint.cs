/*
 * Mirrors one capture point into components for progress, name, colours, position and visibility.
 * SetEnv has to come before WatchForViewCapturePoint, because the colours need the config and the
 * position needs the camera. Watching another point moves the subscriptions over to its model,
 * after which changes arrive by themselves, while the screen position is worked out when the view
 * asks for it.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>Shows the state of one capture point: as a marker over it, or as the widget of the point that the player stands on.</summary>
public class GuiControllerCapturePoint : GuiControllerElem
{
    GuiControllerFloatComponent _progress = null!;
    GuiControllerComponentText _name = null!;
    GuiControllerColorComponent _colorTeamOwner = null!;
    GuiControllerColorComponent _colorTeamCaptured = null!;
    GuiControllerVector3Component _position = null!;
    GuiControllerComponentBool _visibility = null!;
    ClientViewConfig _clientViewConfig = null!;
    CameraController _camera = null!;
    ClientControllerCapturePoint? _watched;
    TeamNumber _myTeam;

    public static class Keys
    {
        public const string Progress = "progress";
        public const string Name = "name";
        public const string ColorTeamOwner = "colorTeamOwner";
        public const string ColorTeamCaptured = "colorTeamCaptured";
        public const string Position = "position";
        public const string Visibility = "visibility";
    }

    public void SetEnv(ClientViewConfig clientViewConfig, CameraController camera)
    {
        _clientViewConfig = clientViewConfig;
        _camera = camera;
    }

    public void ChangeVisibility(bool isVisible) => _visibility.Value = isVisible;

    /// <summary>Costs nothing if it watches that point already, so it can be called each frame.</summary>
    public void WatchForViewCapturePoint(ClientControllerCapturePoint point, TeamNumber myTeam)
    {
        // The team is compared too, because the colours depend on it: the same point has to be
        // followed again when the player changes sides.
        if (point == _watched && myTeam == _myTeam)
            return;
        // Both fields are set before Follow, whose handlers read them.
        _watched = point;
        _myTeam = myTeam;
        _name.Text = point.Definition.Name;
        Follow(point.Model);
    }

    protected override void CustomInit()
    {
        _progress = ComponentContainer.AddNumber(Keys.Progress);
        _name = ComponentContainer.AddText(Keys.Name);
        _colorTeamOwner = ComponentContainer.AddColor(Keys.ColorTeamOwner);
        _colorTeamCaptured = ComponentContainer.AddColor(Keys.ColorTeamCaptured);
        _position = ComponentContainer.RegisterComponent(Keys.Position, new GuiControllerVector3Component());
        _visibility = ComponentContainer.AddFlag(Keys.Visibility);
    }

    void Follow(ModelCapturePoint point)
    {
        // Releases the previous point, which would otherwise go on writing into the same
        // components. This empties the whole aggregator, so a subscription made elsewhere in this
        // class would be lost here as well.
        SubscribeAggregator.Unsubscribe();
        // The points serve as the signal; the value shown is the progress that the model computes.
        SubscribeAggregator.Follow(point.Points, _ => _progress.Value = point.GetProgress());
        SubscribeAggregator.Follow(point.TeamOwner, team => _colorTeamOwner.Value = GetColor(team));
        SubscribeAggregator.Follow(point.TeamCaptured, team => _colorTeamCaptured.Value = GetColor(team));
        SubscribeAggregator.ListenEvent(_position.Model.OnRequestUpdate, HandleRequestPosition);
    }

    Color GetColor(TeamNumber team) => _clientViewConfig.GetHudColor(Game.Utilities.Utils.Match.GetUnionType(_myTeam, team));

    void HandleRequestPosition(object sender, GameEventArgs args)
    {
        // The watched object may have been destroyed since, in which case the last position stays.
        if (!_watched.Exists())
            return;
        var pixel = _camera.Camera.ToScreen(_watched.Pivot2DUI.Position);
        // A point behind the camera still projects to a pixel, mirrored into view. Its height is
        // then replaced by twice that of the screen, for example 2160 at 1080, which puts the
        // marker out of sight.
        _position.Value = new Vector3(pixel.X, pixel.Z > 0 ? pixel.Y : 2 * _camera.Camera.ScreenSize.Y, 1);
    }
}
