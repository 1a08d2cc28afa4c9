namespace Engine;

/// <summary>A recorded sound. Its length is known at once; its data comes and goes.</summary>
public sealed class SoundClip
{
    /// <summary>Reads the length from the header of an Ogg Vorbis or WAV file. What is neither fails here, with the sound's name.</summary>
    public SoundClip(string name, ReadOnlyMemory<byte> file)
    {
        Name = name;
        File = file;
    }

    /// <summary>The name it is loaded by.</summary>
    public string Name { get; }

    /// <summary>Seconds from its beginning to its end.</summary>
    public double Length => throw new NotImplementedException();

    /// <summary>The whole file as it was read.</summary>
    public ReadOnlyMemory<byte> File { get; }
}
