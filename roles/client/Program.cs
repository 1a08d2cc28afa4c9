using App;
using Client;
using Engine;
using Engine.Desktop;

var preloader = new StartPreloader();
Window? window = null;
using var speaker = Speaker.Open(new MessageConsole());
try
{
    return Role.Run("client", args, BuildStartScene, MakeHost, world => window!.Run(world));
}
finally
{
    window?.Dispose();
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

static void BuildStartScene(Scene scene)
{
    scene.Create("Analytics").Add<AnalyticsInitializer>();
    scene.Create("Console").Add<DebugConsoleClientInitializer>();
    var start = scene.Create("Application").Add<ApplicationInitializer>();
    start.managerApplication = new ManagerApplicationClient(scene.World);
    start.preInitScreen = scene.World.Create("StartScreen", start.Transform);
    start.preInitScreen.Active = false;
    start.preInitScreen.Add<StartScreen>();
}
