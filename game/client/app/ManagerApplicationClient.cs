using App;
using Client.Views;
using Core.ErrorHandling;
using Engine;
using EngineCore.GuiSystem;
using Game.Match;
using Game.Sound;

namespace Client;

/// <summary>The composition root of the game client.</summary>
public class ManagerApplicationClient(World world) : ManagerApplicationBase(world)
{
    /// <summary>Registers the client's sound and screen templates. Call it before the world is created.</summary>
    public static void Register(Library library)
    {
        SoundRoot.Register(library);
        library.AddHouseTemplates();
        GameCameraTemplate.Register(library);
        ViewTemplates.Register(library);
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
        Container.Given(World.Resources.Require<ClientViewConfig>(ClientViewConfig.Path));
        Container.Single<AssetsStorage>().As<IAssetsStorage>();
        Container.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
        Container.Single<LogicControllerApplicationClient>().As<ILogicControllerApplication>().StartedByOwner();
    }

    /// <summary>Writes crash reports to the log.</summary>
    class LogCrashReports : ICrashReports
    {
        public void SendCrashReport(string error, string stacktrace) => LoggerApplication.LogError($"{error}\n{stacktrace}");
    }
}
