namespace Game.Match;

/// <summary>Knows where the crosshair is on the screen, and so in which direction the player shoots.</summary>
public class ManagerCrosshair(CameraController cameraController)
{
    /// <summary>A point this far ahead gives a precise direction anywhere in the level.</summary>
    const float AimDepth = 100;

    static readonly Vector3 _center = new(0.5f, 0.5f, 0.01f);

    Vector3 _viewportCrosshairPosition = _center;
    Transform? _shootingPivot;
    GUIControllerPlayerInputScreen? _screen;

    /// <summary>From 0 to 1 from the lower left corner; Z is the distance from the camera.</summary>
    public Vector3 ViewportCrosshairPosition
    {
        get => _shootingPivot.Exists() ? cameraController.HandCamera.ToViewport(_shootingPivot.Position) : _viewportCrosshairPosition;
        set => _viewportCrosshairPosition = value;
    }

    public Vector2 ViewportCrosshairPosition2D => ViewportCrosshairPosition.AsVector2();

    public Vector3 DirectionForShooting
    {
        get
        {
            var camera = cameraController.Camera;
            var place = ViewportCrosshairPosition;
            return Vectors.Normalize(camera.FromViewport(place.X, place.Y, Math.Sign(place.Z) * AimDepth) - camera.Transform.Position);
        }
    }

    public void SetDefaultViewportCrosshair() => _viewportCrosshairPosition = _center;

    /// <summary>Lets the crosshair follow a part of the weapon, such as its sight; null puts it back.</summary>
    public void SetTargetShootingPivot(Transform? pivot) => _shootingPivot = pivot;

    public void SetPlayerInputScreen(GUIControllerPlayerInputScreen? screen) => _screen = screen;

    /// <summary>Shows a weapon's crosshair object on the input screen.</summary>
    public void SetCrosshair(Transform? root) => _screen?.SetCrosshair(root);
}
