using System.Numerics;

namespace Engine;

/// <summary>
/// A character controller: an upright capsule that slides along walls, climbs steps and follows slopes. Its object's position is at the
/// feet. Movers do not collide with each other.
/// </summary>
public sealed class Mover : SolidCollider
{
    /// <summary>From the feet to the top of the head, in metres.</summary>
    public float Height
    {
        get;
        set => Changed(field = value);
    } = 1.8f;

    /// <summary>Half its width, in metres.</summary>
    public float Radius
    {
        get;
        set => Changed(field = value);
    } = 0.35f;

    /// <summary>The highest step that it climbs, in metres.</summary>
    public float StepHeight { get; set; } = 0.35f;

    /// <summary>The steepest slope that it walks up, in degrees.</summary>
    public float SlopeLimit { get; set; } = 50;

    /// <summary>The contact offset that it keeps from all surfaces, at most 0.01 m.</summary>
    public float Skin
    {
        get;
        set => field = Math.Clamp(value, 0.001f, 0.01f);
    } = 0.005f;

    /// <summary>
    /// Moves it at once, any number of times per step. The result depends only on the start, the displacement and the level. A grounded
    /// move that does not go up snaps to the ground. Does nothing while disabled.
    /// </summary>
    public void Move(Vector3 displacement)
    {
        if (!IsRunning || !float.IsFinite(displacement.LengthSquared()))
            return;
        var from = Transform.Position;
        var to = new Walk(this, from, displacement).Go();
        if (to != from)
            Transform.Position = to;
    }

    private protected override Obstacle Shape()
    {
        var feet = Transform.Position;
        return Obstacle.Round(feet + new Vector3(0, Radius, 0), feet + new Vector3(0, MathF.Max(Height - Radius, Radius), 0), Radius);
    }
}
