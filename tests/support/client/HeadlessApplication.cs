/*
 * Supplies the services that a battle takes from its application: the UDP client, system events,
 * player state and analytics. HeadlessClient initialises it, opens the connection through the
 * bound IUDPClient and only then builds the battle on its Container; on disposal the battle goes
 * first.
 */
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>What a client's battle needs around it, without screens and without a master.</summary>
public sealed class HeadlessApplication(World world, ModelPlayerState player, Func<ILightSocket>? createSocket)
    : ManagerApplicationBase(world),
        IModelPlayerState,
        IAnalyticsManager
{
    ClientNetworkTicker _ticker = null!;

    public ModelPlayerState PlayerState { get; set; } = player;

    /// <summary>
    /// Each read makes a new empty dictionary, so nothing put into it is kept.
    /// </summary>
    public Dictionary<string, object?> GetDataContainer => [];

    public void SendEvent(string eventKey, Dictionary<string, object?> data, Dictionary<Type, IAnalyticsEventResolver>? resolvers) { }

    public void SendCrashReport(string error, string stacktrace) => LoggerClientCommon.LogError($"{error}: {stacktrace}");

    public override void Dispose()
    {
        Container.Resolve<IUDPClient>().StopClient();
        // The ticker's object hangs in the world, which other players may share and which can
        // outlive this one.
        _ticker.Object.Destroy();
        base.Dispose();
    }

    protected override void AddBindingsInContext()
    {
        var client = new UDPNetworkClient(new(), _errorHandler, new NetworkLogger(), World.Clock, createSocket);
        _ticker = World.Kept.Create(nameof(HeadlessApplication)).Add<ClientNetworkTicker>();
        _ticker.Setup(client, _errorHandler);
        Container.Given<IUDPClient>(client);
        Container.Given(_ticker.Object.Add<ManagerSystemEvents>());
        Container.Given<IModelPlayerState>(this);
        Container.Given<IAnalyticsManager>(this);
    }
}
