namespace Game.Views;

/// <summary>Puts a trail on the edge of a circle.</summary>
public class ViewCapturePoint : Component
{
    public float Radius { get; set; }

    public Transform Trail { get; set; } = null!;

    protected override void Started() => Trail.LocalPosition = new(Radius, 0, 0);
}
