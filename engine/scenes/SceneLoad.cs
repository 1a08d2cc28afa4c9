namespace Engine;

/// <summary>A scene load in progress. Poll <see cref="IsDone"/> once a frame.</summary>
public sealed class SceneLoad : IAsyncOperation
{
    readonly IEnumerator<Task?> _work;
    Task? _awaited;

    internal SceneLoad(Scene scene, IEnumerable<Task?> work)
    {
        Scene = scene;
        _work = work.GetEnumerator();
    }

    /// <summary>True once the old objects are gone and the new ones awake; true as well after a failure.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Why the scene could not be built, or null. The scene before it then stays.</summary>
    public Exception? Error { get; private set; }

    internal Scene Scene { get; }

    /// <summary>Builds on for a moment. True when nothing is left to build.</summary>
    internal bool Build(double seconds)
    {
        var clock = Scene.World.Clock;
        var start = clock.Now;
        try
        {
            do
            {
                if (_awaited is { IsCompleted: false })
                    return false;
                _awaited?.GetAwaiter().GetResult();
                _awaited = null;
                if (!_work.MoveNext())
                    return true;
                _awaited = _work.Current;
            } while (clock.Now - start < seconds);
            return false;
        }
        catch (Exception error)
        {
            Error = new InvalidOperationException($"The scene \"{Scene.Name}\" could not be built: {error.Message}", error);
            return true;
        }
    }

    internal void Finish()
    {
        _work.Dispose();
        IsDone = true;
    }
}
