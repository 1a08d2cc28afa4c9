using System.Buffers.Binary;

namespace Engine;

/// <summary>A recorded sound. Its length is known at once; its samples are decoded when they are needed.</summary>
public sealed class SoundClip
{
    /// <summary>
    /// Reads the length from the header of an Ogg Vorbis or WAV file. Any other file is refused with an error that names the sound.
    /// </summary>
    public SoundClip(string name, ReadOnlyMemory<byte> file)
    {
        Name = name;
        File = file;
        var bytes = file.Span;
        try
        {
            Length =
                bytes.StartsWith("OggS"u8) ? ReadVorbis(bytes)
                : bytes.StartsWith("RIFF"u8) ? ReadWave(bytes)
                : throw new InvalidDataException("it is neither Ogg Vorbis nor WAV");
        }
        catch (Exception error) when (error is InvalidDataException or ArgumentOutOfRangeException or IndexOutOfRangeException)
        {
            throw new InvalidDataException(
                $"The sound \"{name}\" can't be read: {(error is InvalidDataException ? error.Message : "it ends too early")}.",
                error
            );
        }
    }

    /// <summary>The name it is loaded by.</summary>
    public string Name { get; }

    /// <summary>Seconds from its beginning to its end.</summary>
    public double Length { get; }

    /// <summary>The whole file as it was read.</summary>
    public ReadOnlyMemory<byte> File { get; }

    static double ReadVorbis(ReadOnlySpan<byte> file)
    {
        // The first page holds the rate, the last one the number of samples up to its end.
        var header = file[(27 + file[26])..];
        if (!header.StartsWith("\x01vorbis"u8))
            throw new InvalidDataException("it is an Ogg file, but not Vorbis");
        var rate = BinaryPrimitives.ReadInt32LittleEndian(header[12..]);
        var samples = BinaryPrimitives.ReadInt64LittleEndian(file[(file.LastIndexOf("OggS"u8) + 6)..]);
        return rate > 0 && samples >= 0 ? samples / (double)rate : throw new InvalidDataException("its header is invalid");
    }

    static double ReadWave(ReadOnlySpan<byte> file)
    {
        var bytesPerSecond = 0;
        for (var at = 12; at + 8 <= file.Length; )
        {
            var kind = file[at..(at + 4)];
            var size = BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]);
            if (kind.SequenceEqual("fmt "u8))
                bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 16)..]);
            else if (kind.SequenceEqual("data"u8) && bytesPerSecond > 0)
                return Math.Min(size, file.Length - at - 8) / (double)bytesPerSecond;
            // Chunks begin at even offsets.
            at = (int)Math.Min(file.Length, at + 8 + size + (size & 1));
        }
        throw new InvalidDataException("it holds no samples");
    }
}
