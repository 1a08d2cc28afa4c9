namespace NotEngineApplication.Network.UDP;

/// <summary>
/// Reliable, and a message waits for those before it that have begun to arrive. One of which nothing has arrived yet holds back
/// nothing.
/// </summary>
public sealed class ChannelReliableSequenced(byte channelID, ChannelEnvironment environment, ReliableChannelSettings settings)
    : ChannelReliable(channelID, environment, settings)
{
    private protected override bool IsNext(ReliableChannelingConnection connection) => connection.IncomingMessages.Count == 0;

    private protected override void Complete(ReliableChannelingConnection connection, FragmentedMessage message)
    {
        var incoming = connection.IncomingMessages;
        uint? previous = null;
        while (incoming.Count > 0 && incoming[0] is { FragmentsLeft: 0 } first && Follows(connection, previous, first.UniqueMessageID))
        {
            previous = first.UniqueMessageID;
            HandOver(connection, first);
        }
    }

    /// <summary>Whether everything between the two was handed over before.</summary>
    static bool Follows(ReliableChannelingConnection connection, uint? previous, uint next)
    {
        var seen = connection.IncomingMessagesUniqueIDChecker;
        if (previous == null)
            return true;
        for (var id = Math.Max(previous.Value, seen.MinIDReceived) + 1; id < next; id++)
            if (!seen.ExistID(id))
                return false;
        return true;
    }
}
