using System.Runtime.InteropServices;
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <summary>What the channels of one transport share.</summary>
sealed class ChannelEnvironment(UDPNetworkConnectionConfig config, NetworkTimer timer, IUdpLogger logger, IErrorHandler errorHandler)
{
    /// <summary>Leaves room for the receiver's bookkeeping within its memory limit.</summary>
    const int MaxLength = 4 * 1024 * 1024 - 4096;

    /// <summary>The shortest time between two records of connections that exceed a limit. Strangers can make any number of them.</summary>
    const int OverflowRecordMS = 5000;

    readonly Dictionary<ushort, int> _heldBytes = [];
    readonly ByteBufferPool _bufferPool = new();
    readonly Stack<FragmentedMessage> _unusedMessages = [];
    readonly SNetworkWriter _writer = new(new byte[65535]);
    readonly SNetworkReader _reader = new();

    /// <summary>The bytes in the unfinished messages of all connections.</summary>
    long _heldBytesOfAll;
    long _nextOverflowRecord;
    int _overflows;

    public UDPNetworkConnectionConfig Config { get; } = config;
    public NetworkTimer Timer { get; } = timer;
    public IUdpLogger Logger { get; } = logger;
    public NetworkEventAggregator NetworkEvents { get; } = new(errorHandler);

    /// <summary>Set in a client's transport; <see cref="NetworkServer"/> is set in a server's.</summary>
    public LightSocketClientHighLevel? NetworkClient { get; init; }

    /// <inheritdoc cref="NetworkClient"/>
    public LightSocketServerHighLevel? NetworkServer { get; init; }

    /// <summary>Takes over the messages that are too long for a channel without fragments.</summary>
    public NetworkChannel LongMessages { get; set; } = null!;

    /// <summary>Encodes a message, leaving room for the headers before it. Returns false, with a report, if it must not be sent.</summary>
    public bool TryEncode(byte messageID, SMessageBase message, int headersSize, out Span<byte> datagram)
    {
        _writer.SetOffset((uint)headersSize);
        message.Serialize(_writer);
        datagram = _writer.Buffer.AsSpan(0, (int)_writer.Position);
        if (!_writer.IsBroken && datagram.Length <= MaxLength)
            return true;

        var reason = _writer.BrokenReason ?? $"{datagram.Length} bytes are too long";
        errorHandler.Process(new InvalidOperationException($"{message.GetType().Name} (message {messageID}) was not sent: {reason}"));
        return false;
    }

    /// <summary>
    /// Encodes a message that fits into one datagram. Returns false if nothing is left to be sent: a longer message goes out through
    /// <see cref="LongMessages"/> at once.
    /// </summary>
    public bool TryEncodeDatagram(byte messageID, ushort connectionID, SMessageBase message, int headersSize, out Span<byte> datagram)
    {
        if (!TryEncode(messageID, message, headersSize, out datagram))
            return false;
        if (datagram.Length <= Config.FragmentSize)
            return true;
        LongMessages.Send(messageID, connectionID, message);
        return false;
    }

    public bool Send(byte messageID, ushort connectionID, Span<byte> datagram) =>
        NetworkServer?.SendToClient(messageID, connectionID, datagram) ?? NetworkClient!.Send(messageID, datagram);

    /// <summary>Hands a whole message to its handlers.</summary>
    public void Dispatch(byte messageID, ushort connectionID, byte[] buffer, int bodyOffset, int end)
    {
        _reader.ReplaceBuffer(buffer, (uint)bodyOffset, (uint)end);
        NetworkEvents.Dispatch(messageID, connectionID, _reader);

        // Reporting a bad message costs as much as forty good ones, so a peer could stall the server with them.
        if (_reader.IsOverrun)
            NetworkServer?.DisconnectClient(connectionID);
    }

    public FragmentedMessage CreateMessage(byte messageID, uint uniqueMessageID, int fragmentsCount, int length)
    {
        if (!_unusedMessages.TryPop(out var message))
            message = new FragmentedMessage();
        message.Setup(messageID, uniqueMessageID, fragmentsCount, Timer.TickCount);
        message.Buffer = _bufferPool.Get(length);
        message.Length = length;
        return message;
    }

    public void Free(FragmentedMessage message)
    {
        _bufferPool.Put(message.Buffer);
        message.Buffer = [];
        _unusedMessages.Push(message);
    }

    /// <summary>Accounts for an unfinished message in addition to what its peer holds. Returns false if that exceeds a limit.</summary>
    public bool TryHoldMessage(ushort connectionID, int bytes)
    {
        if (_heldBytesOfAll + bytes > Config.MaxHeldBytesOfAll || !TryHold(connectionID, bytes))
            return false;
        _heldBytesOfAll += bytes;
        return true;
    }

    public void ReleaseMessage(ushort connectionID, int bytes)
    {
        Release(connectionID, bytes);
        _heldBytesOfAll -= bytes;
    }

    /// <summary>
    /// Accounts for the memory held for a peer across all channels. Returns false if it exceeds the peer's limit. What others hold does not
    /// matter, because a lossy line alone makes a peer need a few bytes.
    /// </summary>
    public bool TryHold(ushort connectionID, int bytes)
    {
        ref var held = ref CollectionsMarshal.GetValueRefOrAddDefault(_heldBytes, connectionID, out _);
        if (held + bytes > Config.MaxHeldBytes)
            return false;
        held += bytes;
        return true;
    }

    public void Release(ushort connectionID, int bytes)
    {
        if (_heldBytes.TryGetValue(connectionID, out var held))
            _heldBytes[connectionID] = held - bytes;
    }

    /// <summary>Logs that a peer's connection ends because it has exceeded a limit.</summary>
    public void ReportOverflow(ushort connectionID)
    {
        _overflows++;
        if (Timer.TickCount < _nextOverflowRecord)
            return;
        _nextOverflowRecord = Timer.TickCount + OverflowRecordMS;
        Logger.Error(
            $"Connection {connectionID} has too many bytes of unfinished messages. The limits are {Config.MaxHeldBytes} for a peer and "
                + $"{Config.MaxHeldBytesOfAll} for all. Connections that have exceeded them so far: {_overflows}"
        );
    }

    public void ForgetConnection(ushort connectionID) => _heldBytes.Remove(connectionID);
}
