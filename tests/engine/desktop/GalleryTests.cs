using Game.DevTools;

namespace Tests.EngineLayer;

/// <summary>Plays every developer scene with the steps that a person would click.</summary>
[Collection(WindowTests.Name)]
public class GalleryTests(TestWindow window)
{
    /// <summary>Draws the window once for each step of a scene. Frames in between are not drawn.</summary>
    sealed class Slides(TestWindow window) : IScreen
    {
        public bool IsOn { get; set; }

        public Vector2 Size => window.Window.Size;

        public void Draw(World world)
        {
            if (IsOn)
                window.Window.Draw(world);
        }
    }

    // Shared, because reading the models again for each scene would take longer than playing it.
    static readonly Library _library = OpenLibrary();

    static Library OpenLibrary()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        ManagerApplicationClient.Register(library);
        Gallery.Register(library);
        return library;
    }

    /// <summary>A level is read on another thread, whose time a step's deadline must not count.</summary>
    static void Step(World world)
    {
        world.Clock.WaitUntil(world.Clock.Now + 0.05);
        world.Step(0.05);
        while (world.IsLoading)
            world.Step(0);
    }

    public static TheoryData<string> Scenes => [.. DeveloperScene.All.Select(scene => scene.Name)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Plays(string name) =>
        window.Do(() =>
        {
            var slides = new Slides(window);
            using var world = new World(
                new Host
                {
                    Screen = slides,
                    Clock = new ManualClock(),
                    Library = _library,
                }
            );
            var errors = new List<Exception>();
            world.Error += (error, _) => errors.Add(error);
            var stage = world.Create(name);
            stage.Keep();
            var scene = (DeveloperScene)stage.Add(DeveloperScene.All.Single(type => type.Name == name));
            Watch(0.1f);
            foreach (var step in scene.Steps)
            {
                step.Act?.Invoke();
                if (step.Holds is null)
                    Watch(step.Seconds);
                slides.IsOn = false;
                for (var left = step.Seconds; left > 0 && step.Holds?.Invoke() == false; left -= 0.05f)
                    Step(world);
                // Worker threads and sockets need real time, and the manual clock has spent the check's seconds in an instant.
                for (var i = 0; i < 600 && step.Seconds > 0 && step.Holds?.Invoke() == false; i++)
                {
                    Thread.Sleep(50);
                    Step(world);
                }
                Assert.True(step.Holds?.Invoke() ?? true, $"{name}: {step.Title}");
            }
            stage.Destroy();
            Step(world);
            Assert.Empty(errors);

            void Watch(float seconds)
            {
                for (; seconds > 0; seconds -= 0.05f)
                {
                    slides.IsOn = seconds <= 0.05f;
                    Step(world);
                }
            }
        });

    [Theory]
    [InlineData("sky", "SkyScene")]
    [InlineData("POINTER ev", "PointerEventsScene")]
    [InlineData("sound", "SoundScene")]
    [InlineData("tools data", "DatagramsScene")]
    [InlineData("no such words", null)]
    public void TypingInTheIndexFindsASceneAndF8LeadsBack(string words, string? scene)
    {
        using var world = new World(new Host { Clock = new ManualClock(), Library = _library });
        world.Create("Gallery").Add<Gallery>();
        Press(Key.F2);
        foreach (var character in words)
            world.Input.Feed.Type(character);
        Press(Key.F2);
        Press(Key.Enter);
        Assert.Equal(scene, world.Find<DeveloperScene>()?.GetType().Name);
        Press(Key.F8);
        Assert.Null(world.Find<DeveloperScene>());
        Assert.NotNull(world.Find("Index"));

        void Press(Key key)
        {
            world.Input.Feed.Set(key, true);
            world.Input.Feed.Set(key, false);
            for (var i = 0; i < 4; i++)
                Step(world);
        }
    }

    [Fact]
    public void OneSceneGivesWayToTheNext() =>
        window.Do(() =>
        {
            var slides = new Slides(window);
            using var world = new World(
                new Host
                {
                    Screen = slides,
                    Clock = new ManualClock(),
                    Library = _library,
                }
            );
            var errors = new List<Exception>();
            world.Error += (error, _) => errors.Add(error);
            world.Create("Gallery").Add<Gallery>().Open(0);
            for (var i = 0; i < DeveloperScene.All.Count; i++)
            {
                for (var j = 0; j < 4; j++)
                {
                    slides.IsOn = j == 3;
                    Step(world);
                }
                var open = new List<DeveloperScene>();
                world.FindAll(open);
                Assert.Equal(DeveloperScene.All[i], Assert.Single(open).GetType());
                world.Input.Feed.Set(Key.PageDown, true);
                world.Input.Feed.Set(Key.PageDown, false);
            }
            Assert.Empty(errors);
        });
}
