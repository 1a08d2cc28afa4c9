/*
 * Runs the client application offline and adds the gallery once it has started. Command-line
 * arguments go to the gallery, while Role.Run gets an empty list.
 */
using App;
using Client;
using Engine;
using Engine.Desktop;
using Game.DevTools;

// Opened before Role.Run because MakeHost and window.Run use it; disposed after the speaker, which
// is declared later.
using var window = new Window("Crossfray");
using var speaker = Speaker.Open(new MessageConsole());
return Role.Run("gallery", [], BuildStartScene, MakeHost, window.Run);

Host MakeHost(Library library, Folders folders)
{
    ManagerApplicationClient.Register(library);
    Gallery.Register(library);
    return new Host
    {
        Screen = window,
        Speaker = speaker,
        Devices = new DesktopDevices(),
        Library = library,
        Folders = folders,
    };
}

void BuildStartScene(Scene scene)
{
    // An unknown name ends the program before anything has started.
    if (args is [var name, ..])
        Gallery.Find(name);

    var start = scene.Create("Application").Add<ApplicationInitializer>();
    start.managerApplication = new ManagerApplicationClient(scene.World) { IsOffline = true };
    start.preInitScreen = scene.World.Create("StartScreen", start.Transform);
    start.preInitScreen.Active = false;
    start.preInitScreen.Add<StartScreen>();
    // Only subscribes here; the gallery is created when the event is raised, with the arguments
    // captured until then.
    start.ApplicationStarted += () => scene.World.Create("Gallery").Add<Gallery>(gallery => gallery.Arguments = args);
}
