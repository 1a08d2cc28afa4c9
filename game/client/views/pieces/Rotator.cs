namespace Client.Views;

/// <summary>Spins its object at a constant rate.</summary>
public class Rotator : Component
{
    /// <summary>Degrees a second.</summary>
    public Vector3 EulerAngles { get; set; } = new(0, 10, 0);

    protected override void Frame() => Transform.Euler += EulerAngles * World.FrameTime;
}
