using System.Numerics;

namespace Engine;

/// <summary>Moves, turns, scales and fades objects over time, each from where it is when the delay has passed.</summary>
public static class ObjectTweens
{
    /// <summary>Moves the object to a local position.</summary>
    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        transform.Object.World.Tween(transform, () => transform.LocalPosition, to, seconds, position => transform.LocalPosition = position);

    /// <summary>Turns the object the shorter way to a local rotation, given as pitch, yaw and roll in degrees.</summary>
    public static Tween TweenRotation(this Transform transform, Vector3 toEuler, float seconds)
    {
        var start = Quaternion.Identity;
        var end = Rotations.FromEuler(toEuler);
        return transform.Object.World.Tween(
            transform,
            seconds,
            () => start = transform.LocalRotation,
            part => transform.LocalRotation = part == 1 ? end : Quaternion.Slerp(start, end, part)
        );
    }

    /// <summary>Scales the object.</summary>
    public static Tween TweenScale(this Transform transform, Vector3 to, float seconds) =>
        transform.Object.World.Tween(transform, () => transform.LocalScale, to, seconds, scale => transform.LocalScale = scale);

    /// <summary>Moves an element of a canvas to another place, counted from its anchors.</summary>
    public static Tween TweenAnchoredPosition(this Rectangle rectangle, Vector3 to, float seconds) =>
        rectangle.Object.World.Tween(
            rectangle,
            () => rectangle.AnchoredPosition3,
            to,
            seconds,
            position => rectangle.AnchoredPosition3 = position
        );

    /// <summary>Fades a group of elements.</summary>
    public static Tween TweenAlpha(this Group group, float to, float seconds) =>
        group.World.Tween(group, () => group.Alpha, to, seconds, alpha => group.Alpha = alpha);

    /// <summary>
    /// Plays a scale punch that oscillates back to the original scale, at some swings per second. Elasticity 1 overshoots fully and 0 not
    /// at all. A running punch is completed first.
    /// </summary>
    public static Tween PunchScale(this Transform transform, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1)
    {
        var start = Vector3.One;
        var swings = MathF.Max(2, MathF.Round(vibrato * seconds));
        var world = transform.Object.World;
        var tween = world
            .Tween(
                transform,
                seconds,
                Begin,
                part =>
                {
                    var swing = part == 1 ? 0 : MathF.Sin(part * swings * MathF.PI) * (1 - part);
                    transform.LocalScale = start + punch * (swing < 0 ? swing * elasticity : swing);
                }
            )
            .Ease(EaseType.Linear);
        tween.IsPunch = true;
        return tween;

        void Begin()
        {
            world.SettlePunches(transform);
            start = transform.LocalScale;
        }
    }
}
