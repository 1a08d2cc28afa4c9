/*
 * Registers the session models, the shared logic holder, the network client, the ladder and the
 * player contexts that talking to the master takes. The caller supplies the model, so each kind of
 * client brings its own address and login.
 */
using App.Network.TCP;
using Game.Core.Shared;

namespace Client;

/// <summary>What the game client and a load-test bot both need to talk to the master.</summary>
public static class MasterLinkBindings
{
    public static void BindMasterLink(this Container container, ModelClient model)
    {
        container.Given(model).AsAll();
        container.Single<ModelMetaSession>().AsAll();
        container.Single<SharedLogicsHolder>().AsInterfaces();
        container.Single<HolderPlayerStateAdapter>().As<IModelPlayerState>();
        container.Single<UnixServerDateTime>().As<IUnixDateTime>();
        // The factory is made at once instead of on demand, because the client it hands out is
        // registered as an instance two lines on.
        var factory = container.Make<INetClientFactory>();
        container.Given(factory);
        container.Given(factory.GetClient()).AsAll();
        NetSessionClient.Bind(container);
        container.Single<ManagerClientLadder>().AsAll();
        container.Single<ModelLadderClient>().AsSelf();
        container.Single<SharedLogicClientAdapter>().AsSelf().As<IManagerSharedLogicClient>();
        container.Single<ClientBatchTransport>().AsInterfaces();
        container.Single<PlayerContexts>().AsAll();
        container.Single<AnalyticsPurchase>().AsInterfaces();
    }
}
