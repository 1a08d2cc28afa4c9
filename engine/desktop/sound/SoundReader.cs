using NVorbis;

namespace Engine.Desktop;

/// <summary>Reads a sound file from its beginning to its end as numbers from −1 to 1, at the speaker's own rate.</summary>
sealed class SoundReader : IDisposable
{
    /// <summary>The sample rate of everything that is played.</summary>
    public const int Rate = 48000;

    readonly ISamples _file;
    readonly bool _loops;
    readonly float[] _input = new float[4096];
    readonly float[] _near = new float[8];
    readonly double _step;
    double _at;
    int _inputPlace;
    int _inputEnd;
    int _beyond;

    /// <summary>A file of samples in one or more channels, one after the other.</summary>
    interface ISamples : IDisposable
    {
        int Rate { get; }

        int Channels { get; }

        int Read(Span<float> into);

        void Rewind();
    }

    /// <summary>Opens a clip's file; one that loops has no end.</summary>
    public SoundReader(SoundClip clip, bool loops)
    {
        _file = clip.File.Span.StartsWith("OggS"u8) ? new Vorbis(clip.File) : new Wave(clip.File);
        _loops = loops && clip.Length > 0;
        _step = _file.Rate / (double)Rate;
        // Interpolation needs one sample before the current one and two after it.
        for (var i = 0; i < 3; i++)
            Advance();
    }

    /// <summary>1, or 2 for left and right.</summary>
    public int Channels => Math.Min(2, _file.Channels);

    /// <summary>
    /// Reads the next samples, with interleaved channels, and returns their number. Fewer than fit into the buffer mean the end.
    /// </summary>
    public int Read(Span<float> into)
    {
        var channels = Channels;
        var count = 0;
        for (; count + channels <= into.Length && _beyond < 3; count += channels)
        {
            for (var channel = 0; channel < channels; channel++)
                into[count + channel] = Between(_near[channel], _near[channel + 2], _near[channel + 4], _near[channel + 6], (float)_at);
            for (_at += _step; _at >= 1; _at--)
                Advance();
        }
        return count;
    }

    /// <summary>A smooth curve through the middle two of four samples.</summary>
    static float Between(float before, float from, float to, float after, float part)
    {
        if (part == 0)
            return from;
        var slope = (to - before) / 2;
        var next = (after - from) / 2;
        return from + part * (slope + part * (3 * (to - from) - 2 * slope - next + part * (2 * (from - to) + slope + next)));
    }

    /// <summary>Moves on by one sample of the file.</summary>
    void Advance()
    {
        _near.AsSpan(2).CopyTo(_near);
        if (_inputPlace == _inputEnd)
        {
            _inputPlace = 0;
            _inputEnd = Fill();
            if (_inputEnd == 0 && _loops)
            {
                _file.Rewind();
                _inputEnd = Fill();
            }
        }
        if (_inputEnd == 0)
        {
            _beyond++;
            _near[6] = 0;
            _near[7] = 0;
            return;
        }
        _near[6] = _input[_inputPlace];
        _near[7] = _input[_inputPlace + Channels - 1];
        _inputPlace += _file.Channels;
    }

    int Fill() => _file.Read(_input.AsSpan(0, _input.Length / _file.Channels * _file.Channels));

    public void Dispose() => _file.Dispose();

    sealed class Vorbis(ReadOnlyMemory<byte> file) : ISamples
    {
        readonly VorbisReader _reader = new(new MemoryStream(file.ToArray(), writable: false));

        public int Rate => _reader.SampleRate;

        public int Channels => _reader.Channels;

        public int Read(Span<float> into) => _reader.ReadSamples(into);

        public void Rewind() => _reader.SeekTo(0);

        public void Dispose() => _reader.Dispose();
    }

    sealed class Wave : ISamples
    {
        readonly ReadOnlyMemory<byte> _data;
        int _place;

        public Wave(ReadOnlyMemory<byte> file)
        {
            var bytes = file.Span;
            var bits = 0;
            for (var at = 12; at + 8 <= bytes.Length; )
            {
                var size = (int)Math.Min(BitConverter.ToUInt32(bytes[(at + 4)..]), bytes.Length - at - 8);
                if (bytes[at..].StartsWith("fmt "u8))
                {
                    Channels = BitConverter.ToInt16(bytes[(at + 10)..]);
                    Rate = BitConverter.ToInt32(bytes[(at + 12)..]);
                    bits = BitConverter.ToInt16(bytes[(at + 22)..]);
                }
                else if (bytes[at..].StartsWith("data"u8))
                    _data = file.Slice(at + 8, size);
                at += 8 + size + (size & 1);
            }
            if (bits != 16 || Channels < 1 || Rate < 1)
                throw new InvalidDataException($"it has {bits} bits per sample, and only 16 are supported");
        }

        public int Rate { get; }

        public int Channels { get; }

        public int Read(Span<float> into)
        {
            var samples = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(_data.Span)[_place..];
            var count = Math.Min(into.Length, samples.Length / Channels * Channels);
            for (var i = 0; i < count; i++)
                into[i] = samples[i] / 32768f;
            _place += count;
            return count;
        }

        public void Rewind() => _place = 0;

        public void Dispose() { }
    }
}
