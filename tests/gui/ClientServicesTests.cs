using App;
using Client;
using Engine;
using EngineCore.GuiSystem;
using Game.Sound;

namespace Tests.Gui;

/// <summary>The client as a whole has screens and sounds from its start to its end.</summary>
public sealed class ClientServicesTests : IDisposable
{
    static readonly ViewDescription _view = new("GUI/Tests/Started");

    readonly string _folder = Directory.CreateTempSubdirectory("client").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void AScreenOpensAndIsHeard()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        ManagerApplicationClient.Register(library);
        library.AddScreen(_view, screen => screen.AddButton("key_ok").At(Alignment.LowerLeft).Raises("ok"));
        using var world = new World(
            new Host
            {
                Library = library,
                Clock = new ManualClock(),
                Folders = new Folders($"{_folder}/data", $"{_folder}/user"),
            }
        );
        var start = world
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationClient(world) { IsOffline = true });
        var isStarted = false;
        start.ApplicationStarted += () => isStarted = true;
        for (var i = 0; i < 50 && !isStarted; i++)
            world.Step(0.02);
        Assert.True(isStarted, start.managerApplication.Failure?.Message);

        var container = start.managerApplication.Container;
        container
            .Resolve<IGuiManager>()
            .CreateDialog<PlainController>(_view, ShowDialogOptions.DefaultScreenOption)
            .ComponentContainer.AddClick("ok", () => { });
        world.Step(0.02);
        world.Input.Feed.Touch(0, TouchPhase.Began, new(50, 50));
        world.Step(0.02);
        world.Input.Feed.Touch(0, TouchPhase.Ended, new(50, 50));
        world.Step(0.02);
        Assert.Equal(1, container.Resolve<SoundManager>().GetSoundCategory("ui").CurrentSoundsCount);

        start.End();
        Assert.Null(start.managerApplication.Failure);
    }
}
