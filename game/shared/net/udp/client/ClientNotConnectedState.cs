/*
 * Waits between connections: entering clears the connection id, and Connect starts the handshake
 * from here.
 */
namespace NotEngineApplication.Network.UDP;

sealed class ClientNotConnectedState(LightSocketClientHighLevel client) : ClientState(client)
{
    public override void Enter() => Client.ConnectionID = 0;

    public void Connect() => ChangeState(LightSocketClientHighLevel.CONNECTION);

    public override void Shutdown() => ChangeState(LightSocketClientHighLevel.SHUTDOWN);
}
