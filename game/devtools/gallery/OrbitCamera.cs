/*
 * Moves its object over a sphere about Middle, always facing that point. Frame reads angles and
 * distance back from the transform each time, so a move made by other code is taken up and not
 * undone.
 */
namespace Game.DevTools;

/// <summary>Turns its object about a point with the right mouse button, and comes nearer with the wheel.</summary>
public sealed class OrbitCamera : Component
{
    const float DegreesPerWindow = 240;

    public Vector3 Middle { get; set; }

    protected override void Started() => Transform.LookAt(Middle);

    protected override void Frame()
    {
        var turn = World.Input.IsHeld(Key.MouseRight);
        var wheel = World.Input.Wheel;
        if (!turn && wheel == 0)
            return;
        var euler = Transform.Euler;
        // A slight tilt can be read as 350 instead of -10, which the clamp below would throw to
        // 85.
        var pitch = euler.X > 180 ? euler.X - 360 : euler.X;
        // One unit of the wheel takes off a tenth: 10 becomes 9, then 8.1.
        var distance = Vector3.Distance(Transform.Position, Middle) * MathF.Pow(0.9f, wheel);
        if (turn)
        {
            pitch = Math.Clamp(pitch - World.Input.GetAxis("Vertical") * DegreesPerWindow, -85, 85);
            euler.Y += World.Input.GetAxis("Horizontal") * DegreesPerWindow;
        }
        var rotation = Rotations.FromEuler(pitch, euler.Y);
        Transform.Set(Middle - Vector3.Transform(Vector3.UnitZ, rotation) * distance, rotation);
    }
}
