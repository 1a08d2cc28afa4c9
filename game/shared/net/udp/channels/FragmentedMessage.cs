namespace NotEngineApplication.Network.UDP;

/// <summary>A reliable message in transit, stored in one array. The object is reused afterwards.</summary>
sealed class FragmentedMessage
{
    public byte MessageID;
    public uint UniqueMessageID;
    public long TimeCreated;
    public long ResendTime;

    public long AckSendTime;
    public int AcksOwed;

    /// <summary>Outgoing: the datagrams one behind the other. Incoming: the body.</summary>
    public byte[] Buffer = [];

    public int Length;

    // One bit for each fragment that arrived, lowest first. An acknowledgement carries them as they stand here.
    byte[] _arrived = [];

    public int FragmentsCount { get; private set; }
    public int FragmentsLeft { get; private set; }
    public ReadOnlySpan<byte> Arrived => _arrived.AsSpan(0, ArrivedLength);

    int ArrivedLength => (FragmentsCount + 7) / 8;

    public void Setup(byte messageID, uint uniqueMessageID, int fragmentsCount, long now)
    {
        MessageID = messageID;
        UniqueMessageID = uniqueMessageID;
        TimeCreated = ResendTime = now;
        AckSendTime = 0;
        AcksOwed = 0;
        FragmentsCount = FragmentsLeft = fragmentsCount;
        if (_arrived.Length < ArrivedLength)
            _arrived = new byte[ArrivedLength];
        else
            Array.Clear(_arrived);
    }

    public bool HasArrived(int fragment) => HasArrived(_arrived, fragment);

    public static bool HasArrived(ReadOnlySpan<byte> arrived, int fragment) => (arrived[fragment / 8] & (1 << (fragment % 8))) != 0;

    public void Arrive(int fragment)
    {
        if (HasArrived(fragment))
            return;
        _arrived[fragment / 8] |= (byte)(1 << (fragment % 8));
        FragmentsLeft--;
    }
}
