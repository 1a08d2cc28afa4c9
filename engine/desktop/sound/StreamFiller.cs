using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Keeps the buffers of the long sounds that are playing full.</summary>
sealed class StreamFiller(Action<SoundClip, Exception> report)
{
    readonly ConcurrentQueue<SoundStream> _new = [];
    readonly List<SoundStream> _streams = [];
    readonly AutoResetEvent _hasNew = new(false);

    public void Add(SoundStream stream)
    {
        _new.Enqueue(stream);
        _hasNew.Set();
    }

    /// <summary>Fills each buffer once.</summary>
    public void Fill()
    {
        while (_new.TryDequeue(out var stream))
            _streams.Add(stream);
        for (var i = _streams.Count - 1; i >= 0; i--)
        {
            var stream = _streams[i];
            if (!stream.IsLeft && stream.Fill() is { } error)
                report(stream.Clip, error);
            if (!stream.IsLeft)
                continue;
            stream.Dispose();
            _streams.RemoveAt(i);
        }
    }

    /// <summary>Waits until a stream is added, or for some milliseconds at most.</summary>
    public void Wait(int milliseconds) => _hasNew.WaitOne(milliseconds);
}
