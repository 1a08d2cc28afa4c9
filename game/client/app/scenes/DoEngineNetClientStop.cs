using EngineCore.TaskSystem;
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>Stops the connection to the game server and gives it one frame to close.</summary>
public class DoEngineNetClientStop(IUDPClient client) : BaseTask
{
    protected override IEnumerator Execute()
    {
        client.StopClient();
        yield return null;
    }
}
