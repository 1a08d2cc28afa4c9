using App;
using Core.ErrorHandling;
using Engine;
using EngineCore.GuiSystem;
using Game.Match;
using Game.Sound;

namespace Client;

/// <summary>The composition root of the game client.</summary>
public class ManagerApplicationClient(World world) : ManagerApplicationBase(world)
{
    /// <summary>Before the world is made: the templates of all that players see and hear.</summary>
    public static void Register(Library library)
    {
        SoundRoot.Register(library);
        library.AddHouseTemplates();
        GameCameraTemplate.Register(library);
    }

    protected override void AddBindingsInContext()
    {
        base.AddBindingsInContext();
        EditorConfigList.LoadOfPlayer(World.Host.Folders);
        Container.Given<ICrashReports>(new LogCrashReports());
        Container.Single<ManagerFont>().AsAll();
        Container.Single<ManagerLocalization>().AsAll();
        GuiRoot.Bind(Container, World);
        var sounds = SoundRoot.Create(World);
        Container.Inject(sounds);
        Container.Given(sounds).AsAll();
        ManagerSettings.StoreDesktopDefaults(World.Host.Preferences);
        Container.Single<ManagerSettings>().AsAll();
        Container.Single<AssetsStorage>().As<IAssetsStorage>();
        Container.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
        Container.Single<LogicControllerApplicationClient>().As<ILogicControllerApplication>().StartedByOwner();
    }

    /// <summary>As long as nobody collects them.</summary>
    class LogCrashReports : ICrashReports
    {
        public void SendCrashReport(string error, string stacktrace) => LoggerApplication.LogError($"{error}\n{stacktrace}");
    }
}
