using System.Numerics;

namespace Engine;

/// <summary>
/// An upright capsule that walks: it slides along what its layer meets, climbs steps and keeps to slopes. It sits on the
/// root object of a character, with the object's position at the feet. Movers neither stop nor push each other.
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

    /// <summary>The gap that it keeps to everything, at most 0.01 m.</summary>
    public float Skin
    {
        get;
        set => field = Math.Clamp(value, 0.001f, 0.01f);
    } = 0.005f;

    /// <summary>
    /// Moves it at once, any number of times a step; where it ends depends only on where it stood, the displacement and the
    /// level. A move that does not lead up keeps feet that stand on the ground there, down slopes and steps too.
    /// Does nothing while disabled.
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
