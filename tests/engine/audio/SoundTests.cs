/*
 * Checks how clips learn their length from their bytes, and when sounds start, end and give their
 * data back. Clip and Page build files in memory, Source puts a clip into a world, and Run steps
 * that world by hand, so time is simulated. A world without a host shows the timing alone; one
 * with a Speaker also shows, in order, what was asked of the output.
 */
using System.Text;

namespace Tests.EngineLayer;

public class SoundTests
{
    /// <summary>Silence.</summary>
    static SoundClip Clip(double seconds, string name = "shot") => WaveFile.Make(name, 1000, new short[(int)(seconds * 1000)]);

    /// <summary>
    /// Builds one Ogg page: the sample position sits at byte 6, twelve zero bytes stand for serial
    /// number, sequence and checksum, then comes one segment with its length. That length is a
    /// single byte, so a packet must stay below 255 bytes.
    /// </summary>
    static byte[] Page(long samples, byte[] packet) =>
        [.. "OggS"u8, 0, 0, .. BitConverter.GetBytes(samples), .. new byte[12], 1, (byte)packet.Length, .. packet];

    [Fact]
    public void LengthsAreReadFromTheFile()
    {
        Assert.Equal(1.5, Clip(1.5).Length, 6);
        byte[] header = [1, .. "vorbis"u8, 0, 0, 0, 0, 2, .. BitConverter.GetBytes(48000), .. new byte[14]];
        // The last page's position counts, not the sum: 108000 / 48000 = 2.25 seconds.
        Assert.Equal(
            2.25,
            new SoundClip("music", (byte[])[.. Page(0, header), .. Page(48000, new byte[40]), .. Page(108000, new byte[40])]).Length,
            6
        );

        // Empty, cut short, without a Vorbis header, and without wave data: each must fail while
        // the clip is made, with its name in the message.
        foreach (var broken in new[] { [], "OggS"u8.ToArray(), Page(0, new byte[40]), Encoding.ASCII.GetBytes("RIFF....WAVEfmt ") })
            Assert.Contains("\"step\"", Assert.Throws<InvalidDataException>(() => new SoundClip("step", broken)).Message);
    }

    static AudioSource Source(World world, SoundClip clip)
    {
        var source = world.Create("Source").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    static void Run(World world, double seconds)
    {
        // Rounding matters, since a product such as 1.1 * 100 comes out just above 110 and would
        // add a step.
        for (var i = 0; i < Math.Round(seconds * 100); i++)
            world.Step(0.01);
    }

    [Fact]
    public void WithoutALoudspeakerSoundsEndOnTime()
    {
        var world = new World();
        var source = Source(world, Clip(1));
        Assert.False(source.IsPlaying);
        source.Play();
        Run(world, 0.9);
        Assert.True(source.IsPlaying);
        Run(world, 0.2);
        Assert.False(source.IsPlaying);

        source.Play();
        Run(world, 0.6);
        source.Play(); // from the beginning
        Run(world, 0.6);
        Assert.True(source.IsPlaying);
        source.IsEnabled = false;
        Assert.False(source.IsPlaying);
        source.IsEnabled = true;
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Play();
        Run(world, 5);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
        source.Loops = false;
        source.Play(delay: 1);
        // One second of delay and one of sound end at 2, between the checks at 1.9 and 2.1.
        Run(world, 1.9);
        Assert.True(source.IsPlaying);
        Run(world, 0.2);
        Assert.False(source.IsPlaying);
    }

    sealed class Speaker : ISpeaker
    {
        public List<string> Heard { get; } = [];

        public bool IsReady { get; set; }

        public void Load(SoundClip clip) => Heard.Add("load");

        public bool IsLoaded(SoundClip clip) => IsReady;

        public void Release(SoundClip clip) => Heard.Add("release");

        public int Start(SoundClip clip, bool loops, float volume, float pan)
        {
            Heard.Add($"start {volume:0.##} {pan:0.##}");
            return 5;
        }

        public void Change(int sound, float volume, float pan) => Heard.Add($"change {volume:0.##} {pan:0.##}");

        public void Stop(int sound) => Heard.Add("stop");
    }

    [Fact]
    public void DataIsLoadedBeforeAndReleasedAfterPlaying()
    {
        var speaker = new Speaker();
        var world = new World(new Host { Speaker = speaker });
        var source = Source(world, Clip(1));
        source.Play();
        Run(world, 2);
        Assert.True(source.IsPlaying); // still loading
        speaker.IsReady = true;
        Run(world, 0.5);
        // This second sound starts about half a second after the first and outlasts it. IsPlaying
        // ignores it, and the release asked for in the next line is held back until it has ended
        // too.
        source.PlayOnce(source.Clip!);
        world.Sounds.Release(source.Clip!);
        Run(world, 0.6);
        Assert.False(source.IsPlaying);
        Assert.Equal(["load", "start 1 0", "load", "start 1 0"], speaker.Heard);
        Run(world, 0.5);
        Assert.Equal("release", speaker.Heard[^1]);
        source.Play();
        source.Volume = 0.5f;
        Run(world, 0.1);
        source.Stop();
        Assert.Equal(["load", "start 1 0", "change 0.5 0", "stop"], speaker.Heard[^4..]);
    }

    /// <summary>
    /// The place is given in the listener's own space, so moving and turning the listener must not
    /// alter the result. At 4 metres with a full distance of 2 the volume is 2 / 4, lowered
    /// slightly to 0.48.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 2, "start 1 0")]
    [InlineData(4, 0, 0, 2, "start 0.48 1")] // to the right: half as loud, and a little less towards the end
    [InlineData(4, 0, 0, 12, "start 1 1")]
    [InlineData(1, 0, 0, 12, "start 1 0.5")]
    [InlineData(0, 0, 70, 2, "start 0 0")]
    public void SpatialSoundsAreHeardFromTheirPlace(float x, float y, float z, float fullDistance, string heard)
    {
        var speaker = new Speaker { IsReady = true };
        var world = new World(new Host { Speaker = speaker });
        var ears = world.Create("Camera").Add<AudioListener>();
        ears.Transform.Position = new Vector3(10, 0, 0);
        ears.Transform.Turn(Vector3.UnitY, 90);
        var source = Source(world, Clip(1));
        source.IsSpatial = true;
        source.FullDistance = fullDistance;
        source.Transform.Position = ears.Transform.ToWorld(new Vector3(x, y, z));
        source.Play();
        // A tiny negative pan is written as -0, which means the same as 0 here.
        Assert.Equal(heard, speaker.Heard[^1].Replace("-0", "0"));
    }
}
