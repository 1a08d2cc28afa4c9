/*
 * Keeps one message for reuse: callers change Value in place, and each Send passes that same
 * instance with the fixed id and channel.
 */
using App.Network;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

public class InputInfo<T>(IUDPClient client, byte networkMessageID, Channels channel, bool sendAlways) : IInputInfo
    where T : SMessageBase, new()
{
    public bool NeedSend { get; set; }

    public bool SendAlways { get; } = sendAlways;

    public T Value { get; } = new();

    public void Send() => client.SendMessageToServerByChannel(networkMessageID, Value, channel);
}
