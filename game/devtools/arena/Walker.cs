/*
 * Moves a body with a camera at eye height through a level. Frame turns the view while the right
 * mouse button is held, and FixedStep walks, falls and jumps through the Mover. They share only
 * the body's rotation, which gives the walking its direction.
 */
using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>Somebody who looks around and walks as a character does, to try a level on foot.</summary>
public sealed class Walker : Component
{
    const int Level = 9, Body = 10;
    const float Speed = 5;
    const float Jump = 0.16f;
    const float Gravity = 0.7f;
    const float DegreesPerWindow = 240;

    Mover _mover = null!;
    Transform _eye = null!;
    /// <summary>
    /// The height to gain or lose in one fixed step, not a speed per second.
    /// </summary>
    float _rise;

    /// <summary>Where it goes by itself, seen from where it looks.</summary>
    public Vector3 Way { get; set; }

    protected override void Woken()
    {
        World.Physics.Meet(Body, Level);
        Object.Layer = Body;
        _mover = Object.Add<Mover>();
        _eye = Object.AddChild("Eye").Add<Camera>().Transform;
        _eye.LocalPosition = new Vector3(0, 1.65f, 0);
    }

    protected override void Frame()
    {
        if (!World.Input.IsHeld(Key.MouseRight))
            return;
        // The body takes the turn and the eye alone the tilt, so looking up or down doesn't tilt
        // the walking direction.
        Transform.Rotation = Rotations.FromEuler(0, Transform.Euler.Y + World.Input.GetAxis("Horizontal") * DegreesPerWindow);
        // Angles above 180 become negative before the clamp: 350 means -10, and would otherwise be
        // cut to 85.
        var pitch = _eye.LocalEuler.X > 180 ? _eye.LocalEuler.X - 360 : _eye.LocalEuler.X;
        _eye.LocalEuler = new Vector3(Math.Clamp(pitch - World.Input.GetAxis("Vertical") * DegreesPerWindow, -85, 85), 0, 0);
    }

    protected override void FixedStep()
    {
        var before = Transform.Position;
        var way = Way + new Vector3(Held(Key.D) - Held(Key.A), 0, Held(Key.W) - Held(Key.S));
        _mover.Move(Vector3.Transform(Vectors.Normalize(way), Transform.Rotation) * Speed * World.FixedDeltaTime + new Vector3(0, _rise, 0));
        // He stands if the mover ended higher than the fall alone would have taken him: with a
        // fall of 0.02 on a flat floor, his height doesn't change.
        var stands = _rise <= 0 && Transform.Position.Y > before.Y + _rise + 0.001f;
        // The small fall is kept while standing, since with 0 the next step couldn't notice the
        // floor.
        _rise = stands ? -0.02f : _rise - Gravity * World.FixedDeltaTime;
        if (stands && World.Input.IsHeld(Key.Space))
            _rise = Jump;

        float Held(Key key) => World.Input.IsHeld(key) ? 1 : 0;
    }
}
