namespace Engine.Desktop;

/// <summary>A long sound that is decoded while it plays. One thread fills it, another empties it.</summary>
sealed class SoundStream(SoundClip clip, bool loops) : IDisposable
{
    const int Length = 1 << 16;

    readonly float[] _ring = new float[Length];
    SoundReader? _reader;
    long _written;
    long _read;
    volatile bool _isAtEnd;

    public SoundClip Clip => clip;

    /// <summary>1, or 2 for left and right. Known once <see cref="HasBegun"/>.</summary>
    public int Channels => _reader?.Channels ?? 1;

    /// <summary>True as soon as there is something to hear.</summary>
    public bool HasBegun => Volatile.Read(ref _written) > 0;

    /// <summary>True if everything has been taken out.</summary>
    public bool HasEnded => _isAtEnd && Volatile.Read(ref _written) == _read;

    /// <summary>True once the stream has been abandoned.</summary>
    public bool IsLeft { get; set; }

    /// <summary>
    /// Decodes until the buffer is full or the file ends. A file that can't be read counts as ended, and the error is returned.
    /// </summary>
    public Exception? Fill()
    {
        try
        {
            _reader ??= new SoundReader(clip, loops);
            while (!_isAtEnd && Length - (_written - Volatile.Read(ref _read)) is var free and > 0)
            {
                var place = (int)(_written % Length);
                var room = _ring.AsSpan(place, (int)Math.Min(Math.Min(free, Length - place), 4096));
                var count = _reader.Read(room);
                Volatile.Write(ref _written, _written + count);
                _isAtEnd = count < room.Length;
            }
            return null;
        }
        catch (Exception error)
        {
            _isAtEnd = true;
            return error;
        }
    }

    /// <summary>Takes out the next samples; fewer than asked for if the other thread is late.</summary>
    public int Read(Span<float> into)
    {
        var count = (int)Math.Min(into.Length, Volatile.Read(ref _written) - _read);
        for (var i = 0; i < count; i++)
            into[i] = _ring[(_read + i) % Length];
        Volatile.Write(ref _read, _read + count);
        return count;
    }

    public void Dispose() => _reader?.Dispose();
}
