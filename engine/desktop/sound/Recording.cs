namespace Engine.Desktop;

/// <summary>The samples of a short sound, ready to be played.</summary>
sealed class Recording
{
    Recording(short[] samples, int channels)
    {
        Samples = samples;
        Channels = channels;
    }

    public short[] Samples { get; }

    public int Channels { get; }

    /// <summary>Decodes a whole clip.</summary>
    public static Recording Read(SoundClip clip)
    {
        // Read on beyond the end, so that the last sample leads over to the first one if it is looped.
        using var reader = new SoundReader(clip, loops: true);
        var samples = new short[(int)Math.Round(clip.Length * SoundReader.Rate) * reader.Channels];
        Span<float> part = stackalloc float[1024];
        for (var done = 0; done < samples.Length; )
        {
            var count = reader.Read(part[..Math.Min(part.Length, samples.Length - done)]);
            if (count == 0)
                throw new InvalidDataException("it ends too early");
            for (var i = 0; i < count; i++)
                samples[done++] = (short)MathF.Round(Math.Clamp(part[i], -1, 1) * short.MaxValue);
        }
        return new Recording(samples, reader.Channels);
    }
}
