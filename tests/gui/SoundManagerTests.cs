/*
 * Plays sounds and music in a world with a manual clock and looks at the audio sources that
 * result. The constructor builds two nested categories, "sound" with "steps" below it, one group
 * with a sound in each, and a playlist with and one without a track. Time passes only through
 * Step, so fades and ends of sounds come at known moments. Playing then gives the sources that are
 * heard, and the categories' counters must agree with it.
 */
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;
using EngineCore.Pool;
using Game.Sound;
using Tests.EngineLayer;

namespace Tests.Gui;

/// <summary>All sounds of the client: how many at once, how loud, from where, and the music behind them.</summary>
public class SoundManagerTests
{
    readonly World _world;
    readonly SoundManager _sounds;
    readonly AudioSource _template;
    /// <summary>
    /// Receives what the world's console prints, so that a test can search the text for a message.
    /// </summary>
    readonly StringWriter _messages = new();

    public SoundManagerTests()
    {
        var library = new Library();
        library.AddTemplate("Sound/Source", source => source.Add<AudioSource>());
        _world = new World(
            new Host
            {
                Library = library,
                Clock = new ManualClock(),
                Console = new MessageConsole(_messages, _messages),
            }
        );
        _template = _world.Resources.Load<AudioSource>("Sound/Source")!;
        var root = _world.Create("Sounds");
        // The limit of 2 and the volume of 0.5 are the figures that the tests of "steps" reckon
        // with.
        var steps = root.AddChild("Steps")
            .Add<SoundCategory>(category =>
            {
                category.CategoryName = "steps";
                category.Volume = 0.5f;
                category.MaxSoundCount = 2;
            });
        root.Add<SoundCategory>(category =>
        {
            category.CategoryName = "sound";
            category.SubCategories = [steps];
        });
        _sounds = root.Add<SoundManager>(manager =>
        {
            manager.MusicSource = root.Add<AudioSource>();
            manager.MusicSettings = new MusicPlaySetting(1, 0.5f);
            manager.PlayLists = [new("Lobby", WaveFile.Make("lobby", 1000, new short[30_000])), new("Empty")];
            manager.SoundGroups = [new SoundGroup("own", Sound("step", "steps"), Sound("shot", "sound"))];
        });
        // Hands over the helpers directly. This comes before Initialize, and after the categories,
        // playlists and groups have been set.
        _sounds.TEST_INIT(
            new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(_world) },
            new ErrorHandler(),
            new PoolManager()
        );
        _sounds.Initialize();
    }

    IEnumerable<AudioSource> Playing
    {
        get
        {
            // Searches the whole world at each read, so sources made since the last read are
            // included. The music source is left out, since it would spoil the counts.
            List<AudioSource> sources = [];
            _world.FindAll(sources);
            return sources.Where(source => source.IsPlaying && source != _sounds.MusicSource);
        }
    }

    /// <summary>
    /// The clip has 1000 samples at a rate of 1000 and so lasts one second. Stepping 1.1 seconds
    /// ends it, 0.6 doesn't.
    /// </summary>
    SoundSourceInfo Sound(string name, string category) =>
        new(
            new SoundInfo
            {
                SoundName = name,
                Category = category,
                Clip = WaveFile.Make(name, 1000, new short[1000]),
            },
            _template
        );

    void Step(double seconds)
    {
        // Moves in frames of 0.05 seconds, so 0.1 makes two. The tolerance of 0.001 keeps a
        // rounding remainder from adding another frame.
        for (var left = seconds; left > 0.001; left -= 0.05)
            _world.Step(0.05);
    }

    [Fact]
    public void BeyondTheLimitOfItsCategoryASoundIsNotHeard()
    {
        for (var i = 0; i < 3; i++)
            _sounds.PlaySound("step");
        // The third sound is dropped without an exception. Once the first two have ended, their
        // places are free again.
        Assert.Equal(2, Playing.Count());
        Step(1.1);
        _sounds.PlaySound("step");
        Assert.Single(Playing);
        Assert.Equal(1, _sounds.GetSoundCategory("steps").CurrentSoundsCount);
        Assert.Contains("'bang'", Assert.Throws<KeyNotFoundException>(() => _sounds.PlaySound("bang")).Message);
    }

    [Fact]
    public void ASingleSoundBeginsAnewForItsTarget()
    {
        var first = _world.Create("First");
        var second = _world.Create("Second");
        for (var i = 0; i < 3; i++)
        {
            _sounds.PlaySoundAtFirstAndFollow("step", first);
            Step(0.6);
        }
        // Started at 0, 0.6 and 1.2 seconds, the sounds would overlap if each had a source of its
        // own. One is left, because each start replaces the one before.
        Assert.Single(Playing);
        _sounds.PlaySoundAtFirstAndFollow("step", second);
        _sounds.PlaySoundAtFirstAndFollow("step", null);
        // Another target has its own sound. With it the category is at its limit of 2, and the
        // call without a target must neither throw nor add to that.
        Assert.Equal(2, Playing.Count());
        Step(1.1);
        // The counter must be back at zero as well: a restart that counted twice would block the
        // category for good.
        Assert.Equal((0, 0), (Playing.Count(), _sounds.GetSoundCategory("steps").CurrentSoundsCount));
    }

    [Fact]
    public void ASoundFollowsItsTargetAsLongAsThereIsOne()
    {
        var target = _world.Create("Target");
        _sounds.PlaySoundAndFollow("shot", target);
        target.Transform.Position = new(3, 0, 0);
        Step(0.1);
        target.Destroy();
        Step(0.1);
        // The sound has moved with its target to 3 and outlives it there, instead of stopping or
        // jumping back.
        Assert.Equal(3, Assert.Single(Playing).Transform.Position.X);
    }

    [Fact]
    public void ASoundStaysWhereItsTargetWasReturnedToItsPool()
    {
        var pool = new EngineObjectsPool<AudioSource>();
        pool.Init(new EnginePoolSettings { Context = _template });
        var gun = pool.GetItem(out var poolable);
        gun.Transform.Position = new(3, 0, 0);
        var muzzle = gun.Object.AddChild("Muzzle");
        _sounds.PlaySoundAtFirstAndFollow("shot", muzzle);

        // Returns the gun to the pool without destroying it, so the muzzle still exists but is no
        // longer a target to follow.
        poolable.Dispose();
        Step(0.1);
        Assert.Equal(new(3, 0, 0), Assert.Single(Playing).Transform.Position);

        // The pool hands out the same gun again, now at 5. The old sound must not follow it there,
        // as it belongs to the earlier use.
        pool.GetItem().Transform.Position = new(5, 0, 0);
        Step(0.1);
        Assert.Equal(new(3, 0, 0), Assert.Single(Playing).Transform.Position);
        // A new sound at the same muzzle replaces the old one and starts at the gun's present
        // place.
        _sounds.PlaySoundAtFirstAndFollow("shot", muzzle);
        Assert.Equal(new(5, 0, 0), Assert.Single(Playing).Transform.Position);
    }

    [Theory]
    [InlineData(1.5f, 1, 0.5f)]
    [InlineData(0.4f, 0.4f, 0.2f)]
    [InlineData(-0.2f, 0, 0)]
    public void ACategoryIsAsLoudAsThoseAboveLetIt(float volume, float effects, float steps)
    {
        // One sound starts before the change and one after it, so the new volume must reach both.
        _sounds.PlaySound("step");
        _sounds.SoundFXVolume = volume;
        Assert.Equal(effects, _sounds.SoundFXVolume);
        _sounds.PlaySound("step");
        // The volumes are multiplied down the categories: 0.4 for all effects times 0.5 for steps
        // gives 0.2. Values beyond 0 to 1 are clamped first, so 1.5 counts as 1.
        Assert.All(Playing, source => Assert.Equal(steps, source.Volume, 0.001f));
    }

    [Fact]
    public void TheFirstSoundOfANameHoldsAndCanBePlayedAfterItsScene()
    {
        _sounds.AddSoundGroup("contextGame", new SoundGroup("weapons", Sound("shot", "steps"), Sound("reload", "sound")));
        // "shot" was already there in the category "sound", so the later one in "steps" doesn't
        // replace it.
        Assert.Equal("sound", _sounds.GetSoundInfo("shot").Category);
        // Resolving the same context twice must do no harm, and its sounds can still be played
        // afterwards.
        _sounds.ResolveAllSoundGroupsByContext("contextGame");
        _sounds.ResolveAllSoundGroupsByContext("contextGame");
        _sounds.PlaySound("reload");
        Assert.Single(Playing);
    }

    [Fact]
    public void MusicFadesInAndOut()
    {
        var music = _sounds.MusicSource;
        _sounds.MusicVolume = 0.8f;
        _sounds.PlayMusic("Lobby");
        Step(0.5);
        // Half a second into the fade the volume lies around the middle of the way to 0.8; the
        // range leaves room for the exact curve.
        Assert.InRange(music.Volume, 0.2f, 0.6f);
        // The volume is lowered during the fade-in.
        _sounds.MusicVolume = 0.1f;
        Step(1);
        Assert.Equal(0.1f, music.Volume);
        _sounds.MusicVolume = 0.6f;
        // Once the fade is over, a new volume holds at once, without a step in between.
        Assert.Equal(0.6f, music.Volume);

        _sounds.StopMusic();
        Step(0.2);
        Assert.True(music.IsPlaying && music.Volume < 0.6f);
        // Comes in the middle of the fade-out. The music must rise to its full volume again and
        // not be stopped by the fade that was under way.
        _sounds.PlayMusic("Lobby");
        Step(1.5);
        Assert.True(music.IsPlaying && music.Volume == 0.6f);
        _sounds.StopMusic();
        Step(0.6);
        Assert.False(music.IsPlaying);
    }

    [Theory]
    [InlineData("Empty", "The playlist Empty is empty.")]
    [InlineData("Unheard of", "There is no playlist Unheard of.")]
    public void WithoutATrackItStaysSilentAndSaysSo(string playList, string message)
    {
        _sounds.PlayMusic(playList);
        Step(0.2);
        Assert.Contains(message, _messages.ToString());
        Assert.False(_sounds.MusicSource.IsPlaying);
        // A playlist that gave nothing must not keep the next one from starting.
        _sounds.PlayMusic("Lobby");
        Step(0.1);
        Assert.True(_sounds.MusicSource.IsPlaying);
    }
}
