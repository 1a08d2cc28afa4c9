using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Sends console commands to a battle. The game itself has no console; tests and developer scenes use this.</summary>
public static class BattleConsoleSender
{
    public static void Send(IUDPClient client, CmdConsoleBattleBase command) =>
        client.SendMessageToServerByChannel(
            NetMsgType.ConsoleCommand,
            new MessageBytes(ConsoleCommandFormat.Write(command)),
            Channels.Reliable
        );
}
