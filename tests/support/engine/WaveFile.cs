/*
 * Builds a 16-bit WAVE file in memory, a 44-byte header followed by the samples, and wraps it in a
 * SoundClip.
 */
namespace Tests.EngineLayer;

public static class WaveFile
{
    /// <summary>A sound of one channel.</summary>
    public static SoundClip Make(string name, int rate, short[] samples)
    {
        var data = samples.SelectMany(BitConverter.GetBytes).ToArray();
        // The first size leaves out the 8 bytes up to its own end: two samples are 4 bytes of
        // data, which gives 40.
        byte[] header =
        [
            .. "RIFF"u8,
            .. BitConverter.GetBytes(36 + data.Length),
            .. "WAVEfmt "u8,
            16,
            0,
            0,
            0,
            1,
            0,
            1,
            0,
            .. BitConverter.GetBytes(rate),
            .. BitConverter.GetBytes(rate * 2),
            2,
            0,
            16,
            0,
            .. "data"u8,
            .. BitConverter.GetBytes(data.Length),
        ];
        return new SoundClip(name, (byte[])[.. header, .. data]);
    }
}
