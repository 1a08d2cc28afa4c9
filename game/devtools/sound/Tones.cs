/*
 * Computes short clips from formulas and wraps each as a complete WAV file in memory. Every
 * property is filled once, when the class is initialised, by passing Make a length and a function
 * of time.
 */
namespace Game.DevTools;

/// <summary>Plain sounds that need no files.</summary>
static class Tones
{
    const int Rate = 24000;

    public static SoundClip Shot { get; } =
        Make(
            "Shot",
            0.5,
            (time, noise) => (noise * Math.Exp(-time * 18) + Math.Sin(time * 500 * Math.Exp(-time * 9)) * Math.Exp(-time * 12)) * 0.6
        );

    public static SoundClip Ding { get; } =
        Make("Ding", 1, (time, _) => (Math.Sin(time * 880 * Math.Tau) + Math.Sin(time * 2217 * Math.Tau) / 3) * Math.Exp(-time * 5) * 0.4);

    /// <summary>A seamless loop made of whole wave periods.</summary>
    public static SoundClip Engine { get; } =
        Make(
            "Engine",
            1,
            (time, _) =>
                (Math.Sin(time * 55 * Math.Tau) + Math.Sin(time * 110 * Math.Tau) / 2 + Math.Sin(time * 222 * Math.Tau) / 4)
                * (0.3 + 0.1 * Math.Sin(time * 8 * Math.Tau))
        );

    /// <summary>Long enough to be decoded while it plays.</summary>
    public static SoundClip Music { get; } =
        Make(
            "Music",
            16,
            (time, _) =>
            {
                // Each note lasts a quarter of a second, so the eight take two seconds and the
                // clip repeats them eight times. At 1.3 seconds the index is (int)5.2 % 8 = 5,
                // which is 329.63 Hz.
                double[] notes = [220, 261.63, 329.63, 440, 392, 329.63, 261.63, 246.94];
                var beat = time % 0.25;
                // The factor beat * 200 fades each note in over 5 milliseconds, which avoids a
                // click where the pitch jumps.
                return Math.Sin(time * notes[(int)(time * 4) % 8] * Math.Tau) * Math.Exp(-beat * 7) * Math.Min(1, beat * 200) * 0.3;
            }
        );

    /// <summary>A sound file of one channel. The function gets the seconds since its beginning and some noise, and gives −1 to 1.</summary>
    static SoundClip Make(string name, double seconds, Func<double, double, double> wave)
    {
        // A fixed seed gives the same samples on each run.
        var noise = new Random(1);
        var samples = (int)(seconds * Rate);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        // The RIFF size leaves out its own first 8 bytes: the other 36 of the header plus two
        // bytes per sample. One second gives 36 + 48000 = 48036.
        writer.Write(36 + samples * 2);
        writer.Write("WAVEfmt "u8);
        // The format block has 16 bytes: PCM, one channel, sample rate, bytes per second, bytes
        // per sample and 16 bits.
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        writer.Write(Rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples * 2);
        // Clamping comes before the cast because a wave may exceed 1: Shot can approach 1.2, which
        // does not fit a short.
        for (var i = 0; i < samples; i++)
            writer.Write((short)(Math.Clamp(wave(i / (double)Rate, noise.NextDouble() * 2 - 1), -1, 1) * short.MaxValue));
        return new SoundClip(name, file.ToArray());
    }
}
