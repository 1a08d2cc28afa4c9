/*
 * Sends the session key, reads the master's time as a decimal number in text form, and stores its
 * difference from this machine's UTC time. LogicControllerServerTime runs this again and again,
 * and each answer replaces the former difference.
 */
using App.Network;
using Core.Serialization;
using EngineCore.Utils;

namespace Client;

/// <summary>Stores in the player's state how far the master's clock is ahead of this machine's.</summary>
public class DoGetServerTime(INetClient client, World world, ISession session, IModelPlayerState player, ISerializer serializer)
    : MasterRequestTask<MessageSessionBytes>(client, world, NetMasterNetworkMessageTypes.ClientGetServerTime)
{
    readonly Clock _clock = world.Clock;

    protected override SMessageBase CreateRequest()
    {
        LoggerApplication.LogDebug("Send request get ClientGetServerTime.");
        return new MessageSessionBytes { SessionKey = session.SessionKey };
    }

    protected override void HandleAnswer(MessageSessionBytes answer)
    {
        var text = serializer.Deserialize<string>(answer.value);
        // Missing text fails to parse too, so the stored difference is not touched by an unusable
        // answer.
        if (!long.TryParse(text, out var seconds))
            throw new ArgumentException($"The master's time \"{text}\" is not a number.");
        // Positive when the master is ahead: 1000 there and 990 here give 10, while 985 there
        // gives -5.
        player.PlayerState.serverDeltaTime = seconds - _clock.Utc.ToUnixTimestamp();
        LoggerApplication.LogDebug($"Get server time done. Delta:{player.PlayerState.serverDeltaTime}");
    }
}
