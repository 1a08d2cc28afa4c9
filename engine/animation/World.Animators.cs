namespace Engine;

/// <summary>What the animators' part of a step moves on.</summary>
interface IAnimated
{
    void Step(float seconds);
}

public sealed partial class World
{
    readonly List<IAnimated?> _animated = [];

    internal void JoinAnimated(IAnimated animated) => _animated.Add(animated);

    // The gap stays until the next step: one may leave in the middle of this one.
    internal void LeaveAnimated(IAnimated animated) => _animated[_animated.IndexOf(animated)] = null;

    partial void StepAnimators()
    {
        _animated.RemoveAll(static animated => animated is null);
        var count = _animated.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                _animated[i]?.Step(FrameTime);
            }
            catch (Exception error)
            {
                Report(error, _animated[i] as Component);
            }
        }
    }
}
