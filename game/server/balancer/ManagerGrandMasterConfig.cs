/*
 * Loads and checks the host list once, then sends the same serialized bytes to each peer that
 * asks. The handler is registered last, when the answer is ready, and Dispose removes it.
 */
using Core.Serialization;

namespace MasterServer;

/// <summary>Answers every request for the host list with the file "ConfigHosts" as it was at the start.</summary>
public sealed class ManagerGrandMasterConfig(INetServer server, ISerializer serializer, World world) : IInitializable, IDisposable
{
    readonly MessageBytes _answer = new();

    public void Initialize()
    {
        var file = world.Host.Folders.Beside($"config/{nameof(ConfigHosts)}");
        var hosts = ConfigHelper.Load<ConfigHosts>(file);
        // FindIndex gives -1 for a complete or empty list, and the pattern then fails. If only the
        // second host has port 0, it gives 1 and the message names hosts[1].
        if (hosts.hosts.FindIndex(host => host.ip.Length == 0 || host.port == 0) is >= 0 and var incomplete)
            throw new SetupException($"{file}: hosts[{incomplete}] must have an ip and a port. Correct the file.");
        _answer.value = serializer.Serialize(hosts);
        LoggerApplication.LogDebug($"Load config hosts:{hosts.hosts.Count}");
        server.RegisterHandler<EmptyMessage>(NetMasterNetworkMessageTypes.GrandMasterGetConfig, HandleRequest);
    }

    public void Dispose() => server.UnregisterHandler(NetMasterNetworkMessageTypes.GrandMasterGetConfig);

    void HandleRequest(INetPeer peer, EmptyMessage request)
    {
        try
        {
            LoggerApplication.LogDebug("Request get hosts from peer!");
            peer.Send(NetMasterNetworkMessageTypes.GrandMasterGetConfig, _answer);
            // Reached only if Send did not throw; after an exception the flag is left as it was
            // and the error is just logged.
            peer.IsAdmitted = true;
        }
        catch (Exception exception)
        {
            LoggerApplication.LogException($"message:{exception.Message} trace:{exception.StackTrace}");
        }
    }
}
