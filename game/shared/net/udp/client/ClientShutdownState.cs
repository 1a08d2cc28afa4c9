/*
 * Closes the socket on entry; CreateSocket leads out again through CREATE_HOST.
 */
namespace NotEngineApplication.Network.UDP;

sealed class ClientShutdownState(LightSocketClientHighLevel client) : ClientState(client)
{
    public override void Enter() => Client.CloseSocket();

    public override void CreateSocket() => ChangeState(LightSocketClientHighLevel.CREATE_HOST);
}
