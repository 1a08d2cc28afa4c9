using App;
using Client;
using Engine;
using Engine.Desktop;

using var window = new Window("Crossfray");
using var speaker = Speaker.Open(new MessageConsole());
return Role.Run("client", BuildStartScene, MakeHost, window.Run);

Host MakeHost(Library library, Folders folders)
{
    ManagerApplicationClient.Register(library);
    // Decoded while the client signs in. A failure is reported when the lobby asks for the same file.
    foreach (var model in new[] { "levels/SceneLobby", "models/soldier" })
        _ = Task.Run(() => library.Load<Model>(model));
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
