/*
 * Compares the connected master's version with the client's own and fails the task on any
 * difference, whether higher or lower. The exception carries both versions and the update link
 * that DoGetAndSelectActualHost stored earlier, which is null if the balancer gave none.
 */
using App.Network;

namespace Client;

public class DoCheckGameVersion(INetClient client, World world, IDefinitionHolder definitions, ModelMetaSession metaSession)
    : MasterRequestTask<GetVersionMessage>(client, world, NetMasterNetworkMessageTypes.GameVersionGet)
{
    /// <summary>
    /// The request has the same message type as the answer, so its version field is merely filled
    /// with 0.
    /// </summary>
    protected override SMessageBase CreateRequest() => new GetVersionMessage(0);

    protected override void HandleAnswer(GetVersionMessage answer)
    {
        var version = definitions.GetProject().projectVersion;
        LoggerApplication.LogDebug($"Project version master:{answer.version} client:{version}");
        if (answer.version != version)
            throw new ProjectVersionException(version, answer.version, metaSession.ApplicationHomeLink);
        LoggerApplication.LogDebug($"Project version correct: {version}");
    }
}
