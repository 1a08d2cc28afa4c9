namespace Engine.Desktop;

/// <summary>The samples of a short sound, ready to be played.</summary>
sealed class Recording
{
    Recording(short[] samples, int channels) => (Samples, Channels) = (samples, channels);

    public short[] Samples { get; }

    public int Channels { get; }

    /// <summary>Decodes a whole clip.</summary>
    public static Recording Read(SoundClip clip)
    {
        using var reader = new SoundReader(clip, loops: false);
        var samples = new List<short>((int)(clip.Length * SoundReader.Rate * reader.Channels) + 1024);
        Span<float> part = stackalloc float[1024];
        while (reader.Read(part) is var count and > 0)
            foreach (var sample in part[..count])
                samples.Add((short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue));
        return new Recording([.. samples], reader.Channels);
    }
}
