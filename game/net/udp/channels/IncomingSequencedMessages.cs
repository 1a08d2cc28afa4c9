namespace NotEngineApplication.Network.UDP;

/// <summary>
/// A message waits for those before it that have begun to arrive. One of which nothing has arrived yet holds back nothing.
/// </summary>
sealed class IncomingSequencedMessages(ChannelReliable channel, ushort connectionID) : IncomingMessages(channel, connectionID)
{
    protected override bool HoldsNothingBack => Count == 0;

    protected override void Complete(FragmentedMessage message)
    {
        uint? last = null;
        while (Count > 0 && this[0] is { FragmentsLeft: 0 } first && Follows(last, first.UniqueMessageID))
        {
            last = first.UniqueMessageID;
            HandOver(first);
        }
    }

    /// <summary>Whether everything between the two was handed over before.</summary>
    bool Follows(uint? last, uint next)
    {
        if (last == null)
            return true;
        for (var number = Math.Max(last.Value, Seen.MinIDReceived) + 1; number < next; number++)
            if (!Seen.ExistID(number))
                return false;
        return true;
    }
}
