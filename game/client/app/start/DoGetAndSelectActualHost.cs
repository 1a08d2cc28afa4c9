/*
 * Execute resolves the balancer's name, opens a short-lived connection of its own, asks for the
 * host list and waits for the answer frame by frame. Select then looks for the host whose version
 * equals the client's and writes its address into the shared connection info, and the update link
 * into the session model. Failures leave as exceptions, with ProjectVersionException for a client
 * that no listed master serves.
 */
using System.Net;
using System.Net.Sockets;
using App.Network.TCP;
using Core.Serialization;
using EngineCore.TaskSystem;
using MasterServer;

namespace Client;

/// <summary>Asks the balancer which master serves this client's version, and stores that master's address.</summary>
public class DoGetAndSelectActualHost : BaseTask
{
    const double TimeoutSeconds = 4;

    readonly INetClientFactory _clientFactory;
    readonly ISerializer _serializer;
    readonly IDefinitionHolder _definitions;
    readonly ModelMetaSession _metaSession;
    readonly IMasterConnectionInfo _connectionInfo;
    readonly World _world;
    INetClient? _client;

    public DoGetAndSelectActualHost(
        INetClientFactory clientFactory,
        ISerializer serializer,
        IDefinitionHolder definitions,
        ModelMetaSession metaSession,
        IMasterConnectionInfo connectionInfo,
        World world
    )
    {
        _clientFactory = clientFactory;
        _serializer = serializer;
        _definitions = definitions;
        _metaSession = metaSession;
        _connectionInfo = connectionInfo;
        _world = world;
        // Closes the balancer connection when the task completes. The client is still null if the
        // task ended before one was made, for instance after a failed lookup, and then nothing is
        // disposed.
        OnComplete += (_, _) => (_client as IDisposable)?.Dispose();
    }

    /// <summary>
    /// Null until an answer has been decoded. It is set before a host is selected, so the list
    /// stays readable when the selection throws.
    /// </summary>
    public ConfigHosts? Hosts { get; private set; }

    protected override IEnumerator Execute()
    {
        LoggerApplication.LogDebug("Do get select and actual host");
        // Read at every attempt, so that a corrected address needs no restart.
        var config = ConfigClient.Load(_world.Host.Folders.User);
        // The transport takes numeric addresses only.
        var lookUp = Dns.GetHostAddressesAsync(config.balancerIp);
        while (!lookUp.IsCompleted)
            yield return null;
        // The servers listen on IPv4.
        var address = lookUp.IsCompletedSuccessfully
            ? lookUp.Result.MinBy(found => found.AddressFamily != AddressFamily.InterNetwork)
            : null;
        if (address is null)
            throw new NetworkException($"The host {config.balancerIp} was not found.");
        MessageBytes? answer = null;
        _client = _clientFactory.GetClient();
        // Registered before the connection starts, so that the answer cannot arrive without a
        // handler. The handler only keeps the message, and the loop below picks it up.
        _client.RegisterHandler<MessageBytes>(NetMasterNetworkMessageTypes.GrandMasterGetConfig, message => answer = message);
        for (var connecting = _client.StartConnection($"{address}", config.balancerPort); connecting.MoveNext(); )
            yield return null;

        _client.Send(NetMasterNetworkMessageTypes.GrandMasterGetConfig, new MessageBytes());
        // The clock starts after connecting, so the 4 seconds cover the answer alone.
        var deadline = _world.RealTime + TimeoutSeconds;
        while (answer is null)
        {
            yield return null;
            if (_world.RealTime > deadline)
                throw new TimeoutException("Get hosts config fail for timeout!");
        }
        Hosts = _serializer.Deserialize<ConfigHosts>(answer.value) ?? throw new ArgumentException("The balancer sent no host list.");
        LoggerApplication.LogDebug($"host config receive. Count hosts: {Hosts.hosts.Count}");
        Select(Hosts);
    }

    void Select(ConfigHosts config)
    {
        var version = _definitions.GetProject().projectVersion;
        var link = config.updateLinks.Find(link => link.devices == DeviceType.android)?.url;
        // Only an equal version counts. A client of version 12 facing hosts 10 and 13 gets the
        // exception, which names 13 as the newest.
        if (config.hosts.Find(host => host.version == version) is not { } host)
        {
            // Checked first because Max has nothing to return for an empty list.
            if (config.hosts.Count == 0)
                throw new ArgumentException("The balancer's host list is empty.");
            throw new ProjectVersionException(version, config.hosts.Max(other => other.version), link);
        }
        LoggerApplication.LogDebug($"Project version correct:{version} ip:{host.ip} port:{host.port}");
        // Reached only after a match, so a failed selection leaves the previous link and address
        // in place. An empty link is stored as null.
        _metaSession.ApplicationHomeLink = string.IsNullOrEmpty(link) ? null : link;
        _connectionInfo.ConfigMasterConnect.ip = host.ip;
        _connectionInfo.ConfigMasterConnect.port = host.port;
    }
}
