/*
 * Opens the client's socket on entry and moves straight on to NOT_CONNECTED.
 */
namespace NotEngineApplication.Network.UDP;

sealed class ClientCreateHostState(LightSocketClientHighLevel client) : ClientState(client)
{
    public override void Enter()
    {
        Client.OpenSocket();
        ChangeState(LightSocketClientHighLevel.NOT_CONNECTED);
    }
}
