namespace NotEngineApplication.Network.UDP;

/// <summary>A reliable message on its way, in one array. It is used again for another one when it has arrived.</summary>
sealed class FragmentedMessage
{
    public byte MessageID;
    public uint UniqueMessageID;
    public long TimeCreated;
    public long ResendTime;

    /// <summary>0 while an acknowledgement is owed.</summary>
    public long AckSendTime;

    /// <summary>Outgoing: the datagrams one behind the other. Incoming: the body.</summary>
    public byte[] Buffer = [];

    public int Length;

    // One bit for each fragment that arrived, lowest first. An acknowledgement carries them as they stand here.
    byte[] _arrived = [];

    public int FragmentsCount { get; private set; }
    public int FragmentsLeft { get; private set; }
    public ReadOnlySpan<byte> Arrived => _arrived.AsSpan(0, ArrivedLength(FragmentsCount));

    public static int ArrivedLength(int fragmentsCount) => (fragmentsCount + 7) / 8;

    public void Setup(byte messageID, uint uniqueMessageID, int fragmentsCount, long now)
    {
        MessageID = messageID;
        UniqueMessageID = uniqueMessageID;
        TimeCreated = ResendTime = now;
        AckSendTime = 0;
        FragmentsCount = FragmentsLeft = fragmentsCount;

        var length = ArrivedLength(fragmentsCount);
        if (_arrived.Length < length)
            _arrived = new byte[length];
        else
            _arrived.AsSpan(0, length).Clear();
    }

    public bool HasArrived(int fragment) => (_arrived[fragment / 8] & (1 << (fragment % 8))) != 0;

    public void Arrive(int fragment)
    {
        if (HasArrived(fragment))
            return;
        _arrived[fragment / 8] |= (byte)(1 << (fragment % 8));
        FragmentsLeft--;
    }
}

/// <summary>Messages in the order of their numbers, which is the order in which they were sent.</summary>
sealed class FragmentedMessages
{
    readonly List<FragmentedMessage> _messages = [];

    public int Count => _messages.Count;
    public FragmentedMessage this[int index] => _messages[index];

    public FragmentedMessage? Find(uint uniqueMessageID)
    {
        var index = IndexOf(uniqueMessageID);
        return index < _messages.Count && _messages[index].UniqueMessageID == uniqueMessageID ? _messages[index] : null;
    }

    public void Add(FragmentedMessage message) => _messages.Insert(IndexOf(message.UniqueMessageID), message);

    public void Remove(FragmentedMessage message) => _messages.RemoveAt(IndexOf(message.UniqueMessageID));

    public void Clear() => _messages.Clear();

    int IndexOf(uint uniqueMessageID)
    {
        var (from, to) = (0, _messages.Count);
        while (from < to)
        {
            var middle = (from + to) / 2;
            if (_messages[middle].UniqueMessageID < uniqueMessageID)
                from = middle + 1;
            else
                to = middle;
        }

        return from;
    }
}
