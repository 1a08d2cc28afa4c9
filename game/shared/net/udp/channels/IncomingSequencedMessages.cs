namespace NotEngineApplication.Network.UDP;

/// <summary>
/// A message waits for those before it that have begun to arrive. A message of which nothing has arrived yet delays no other.
/// </summary>
sealed class IncomingSequencedMessages(ChannelReliable channel, ushort connectionID) : IncomingMessages(channel, connectionID)
{
    protected override bool CanDeliverAtOnce => Count == 0;

    protected override void Complete(FragmentedMessage message)
    {
        // Behind a gap the rest stays until the gap is filled, which calls this again.
        var next = uint.MaxValue;
        while (Count > 0 && this[0] is { FragmentsLeft: 0 } first && first.UniqueMessageID <= next)
        {
            next = Math.Max(first.UniqueMessageID, Seen.MinIDReceived) + 1;
            Deliver(first);
        }
    }
}
