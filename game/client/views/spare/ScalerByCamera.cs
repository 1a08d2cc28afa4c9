namespace Game.Views;

/// <summary>Scales its object with its distance from a camera, so that its size on the screen follows a curve.</summary>
public class ScalerByCamera : Component
{
    Camera? _cam;

    public Curve BehaviourSizeByDistance { get; set; } = new(new CurveKey(0, 1));

    public float DefaultFieldOfView { get; set; } = 60;

    public void SetCamera(Camera? camera) => _cam = camera;

    protected override void Frame()
    {
        if (!_cam.Exists())
            return;
        var distance = Vector3.Distance(_cam.Transform.Position, Transform.Position);
        Transform.LocalScale = new(distance * BehaviourSizeByDistance.At(distance) * _cam.FieldOfView / DefaultFieldOfView);
    }
}
