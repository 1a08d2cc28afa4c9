using EngineCore.Pool;
using EngineCore.View;

namespace Game.Client;

public static class LobbyServices
{
    /// <summary>Binds the services that live as long as the lobby scene: inventory, presets, notifications and 3D previews.</summary>
    public static void Bind(Container lobby)
    {
        lobby.Single<ManagerInventory>().AsAll();
        lobby.Single<ManagerPresets>().AsAll();
        lobby.Single<ManagerNotifications>().AsAll();
        lobby.Single<ManagerRenderTextures>().AsAll();
        lobby.Given(new ChestsDropCalculator(lobby.Resolve<IDefinitionHolder>())).AsInterfaces();

        var world = lobby.Resolve<World>();
        lobby.Given(new ViewManagerContext(new ResourceStorageGuiResourceLoader(world), new ViewSpawner(new PoolManager(), world)));
        lobby.Single<ViewFactory>().AsSelf();
        lobby.Single<Factory3dView>().AsInterfaces();
    }
}
