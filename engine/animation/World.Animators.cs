namespace Engine;

/// <summary>A component that is advanced in the animation phase of a step.</summary>
interface IAnimated
{
    void Step(float seconds);
}

public sealed partial class World
{
    readonly List<IAnimated?> _animated = [];

    internal void JoinAnimated(IAnimated animated) => _animated.Add(animated);

    // The slot is only cleared, because the list may be being iterated.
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
