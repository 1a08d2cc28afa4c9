/*
 * Runs the game client with its window, sound and start scene. The callbacks given to Role.Run
 * share state: MakeHost opens the window, BuildStartScene creates the application, and Play needs
 * both.
 */
using App;
using Client;
using Engine;
using Engine.Desktop;

var preloader = new StartPreloader();
Window? window = null;
ManagerApplicationClient? application = null;
using var speaker = Speaker.Open(new MessageConsole());
try
{
    return Role.Run("client", args, BuildStartScene, MakeHost, Play);
}
finally
{
    window?.Dispose();
    // Keeps the preloader's tasks, and the content they hold, from being collected while the game
    // runs.
    GC.KeepAlive(preloader);
}

Host MakeHost(Library library, Folders folders)
{
    ManagerApplicationClient.Register(library);
    // Before the window opens, so that both happen side by side.
    preloader.Start(library);
    window = new("Crossfray");
    _ = Precompiler.Start(typeof(ManagerApplicationClient).Assembly, typeof(Role).Assembly);
    if (library.Load<Texture>("pictures/icon") is { } icon)
        window.SetIcon(icon);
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
    application = new ManagerApplicationClient(scene.World);
    scene.Create("Analytics").Add<AnalyticsInitializer>();
    scene.Create("Console").Add<DebugConsoleClientInitializer>();
    var start = scene.Create("Application").Add<ApplicationInitializer>();
    start.managerApplication = application;
    start.preInitScreen = scene.World.Create("StartScreen", start.Transform);
    // Switched off before StartScreen is added, so that the component doesn't join an active
    // object.
    start.preInitScreen.Active = false;
    start.preInitScreen.Add<StartScreen>();
}

void Play(World world)
{
    window!.Run(world);
    window.Hide();
    speaker?.Mute();
    var last = world.Clock.Now;
    application!.WaitForConfirmations(() =>
    {
        // The window's loop is over, so the world is stepped here. A late step passes its real,
        // longer duration, and the next wait counts from there, without catching up.
        world.Clock.WaitUntil(last + World.FixedStep);
        var now = world.Clock.Now;
        world.Step(now - last);
        last = now;
    });
}
