using EngineCore.TaskSystem;

namespace ApplicationSystems;

/// <summary>Connects to the master's address as it stands when the task runs. Ends at once if the client is connected.</summary>
public class DoNetClientConnect(INetClient client, IMasterConnectionInfo connectionInfo) : BaseTask
{
    protected override IEnumerator Execute() =>
        client.StartConnection(connectionInfo.ConfigMasterConnect.ip, connectionInfo.ConfigMasterConnect.port);
}
