/*
 * Starts a complete offline client in a World on temporary folders and drives it by stepping.
 * StartClient builds the world and steps it until the application reports its start; the test then
 * inspects screens, sounds or console output. The caller owns the returned world, and calls End on
 * the initializer before the world is disposed.
 */
using Game.Sound;

namespace Tests.Gui;

/// <summary>The client as a whole has screens and sounds from its start to its end.</summary>
public sealed class ClientServicesTests : IDisposable
{
    static readonly ViewDescription _view = new("GUI/Tests/Started");

    /// <summary>
    /// Holds the client's data and user folders and, for the duplicate key, a content folder too.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("client").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    (World World, ApplicationInitializer Start) StartClient(string content, TextWriter console)
    {
        var library = Role.OpenLibrary(content);
        ManagerApplicationClient.Register(library);
        library.AddScreen(_view, screen => screen.AddButton("key_ok").At(Alignment.LowerLeft).Raises("ok"));
        var world = new World(
            new Host
            {
                Library = library,
                Clock = new ManualClock(),
                Folders = new Folders($"{_folder}/data", $"{_folder}/user"),
                Console = new MessageConsole(console, console),
            }
        );
        var start = world
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationClient(world) { IsOffline = true });
        start.preInitScreen = world.Create("StartScreen");
        start.preInitScreen.Add<StartScreen>();
        var isStarted = false;
        start.ApplicationStarted += () => isStarted = true;
        // Stops after 50 steps of 0.02, 1 in total, without complaint, so a start that fails also
        // returns and the test can examine it.
        for (var i = 0; i < 50 && !isStarted; i++)
            world.Step(0.02);
        return (world, start);
    }

    [Fact]
    public void AScreenOpensAndIsHeard()
    {
        var (world, start) = StartClient(Library.FindContentFolder()!, TextWriter.Null);
        using var _ = world;
        Assert.Null(start.managerApplication.Failure);

        var container = start.managerApplication.Container;
        container
            .Resolve<IGuiManager>()
            .CreateDialog<PlainController>(_view, ShowDialogOptions.DefaultScreenOption)
            .ComponentContainer.AddClick("ok", () => { });
        world.Step(0.02);
        // Each touch phase gets its own step, so that the world handles the press before the
        // release.
        world.Input.Feed.Touch(0, TouchPhase.Began, new(50, 50));
        world.Step(0.02);
        world.Input.Feed.Touch(0, TouchPhase.Ended, new(50, 50));
        world.Step(0.02);
        // Counted right after the release, while the click's sound is still playing.
        Assert.Equal(1, container.Resolve<SoundManager>().GetSoundCategory("ui").CurrentSoundsCount);

        start.End();
        // Checked again because ending the application can fail too.
        Assert.Null(start.managerApplication.Failure);
    }

    /// <summary>As after a merge.</summary>
    [Fact]
    public void ATextKeyThatStandsTwiceIsNamedOnTheStartScreenAndIsTheOnlyError()
    {
        var content = Directory.CreateDirectory($"{_folder}/content").FullName;
        // Everything but the texts is linked to the real content. The texts are copied, because
        // appending to a linked Keys.txt would change the real one.
        foreach (var part in Directory.GetDirectories(Library.FindContentFolder()!))
            if (Path.GetFileName(part) != "Localization")
                Directory.CreateSymbolicLink($"{content}/{Path.GetFileName(part)}", part);
            else
                foreach (var file in Directory.GetFiles(part))
                    StoredFile.Write($"{content}/Localization/{Path.GetFileName(file)}", File.ReadAllBytes(file));
        File.AppendAllText($"{content}/Localization/Keys.txt", "key_ok\n");
        var console = new StringWriter();

        var (world, start) = StartClient(content, console);
        using var _ = world;
        List<Label> labels = [];
        world.FindAll(labels);
        start.End();

        // A label that begins with "key_" would be showing a raw key instead of its text.
        Assert.DoesNotContain(labels, label => label.Text.StartsWith("key_"));
        var reason = labels.Find(label => label.Text.Contains("Keys.txt") && label.Text.Contains("\"key_ok\""))!.Text;
        // The whole console output must be this one line, so any further message fails the test.
        Assert.Equal($"[Error] {reason}", $"{console}".Trim());
    }
}
