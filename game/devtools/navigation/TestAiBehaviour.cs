/*
 * Repeats a path search on a timer and redraws the latest result in each frame, so Path can lag
 * behind a moving target by about a second.
 */
namespace Game.DevTools;

/// <summary>Searches a path to its target once a second and draws it.</summary>
public sealed class TestAiBehaviour : Component
{
    LineRenderer _line = null!;
    float _time;

    public Transform? Target { get; set; }

    public NavPath Path { get; } = new();

    protected override void Woken() => _line = PathLine.Add(Object);

    protected override void Frame()
    {
        _time += World.FrameTime;
        if (_time > 1)
        {
            // Keeps the remainder: 1.02 becomes 0.02, so late frames do not stretch the interval.
            _time--;
            if (Target is { } target)
                World.Navigation.FindPath(Transform.Position, target.Position, Path);
        }
        PathLine.Show(_line, Path);
        World.Host.Console.Info($"Path corners: {Path.Corners.Length}");
    }
}
