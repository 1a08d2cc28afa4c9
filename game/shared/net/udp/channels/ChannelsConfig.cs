namespace NotEngineApplication.Network.UDP;

/// <summary>The purposes of messages. The channel list maps each to a delivery type.</summary>
public enum Channels
{
    SystemsMessages = 0,
    GameFullState = 1,
    PlayerInput = 2,
    Reliable = 3,
    FastReliable = 4,
    Unreliable = 5,
    GlobalBattleData = 6,
    UnreliableSequenced = 7,
    GameCompressedState = 8,
    UnreliableFragmentedSequenced = 9,
}

/// <summary>How a channel delivers.</summary>
public enum QosType
{
    Unreliable = 0,

    /// <summary>What a newer message has overtaken is dropped.</summary>
    UnreliableSequenced = 1,

    Reliable = 2,

    /// <summary>Reliable, and a message waits for earlier ones that have begun to arrive.</summary>
    ReliableSequenced = 3,

    /// <summary>Reliable, and repeated in every tick until it is acknowledged.</summary>
    AllCostDelivery = 4,
}

public readonly record struct ChannelInfo(Channels Channel, QosType QosType);

/// <summary>The place of a channel in the list is its id on the wire, so both ends use the same list.</summary>
public sealed class ChannelsConfig
{
    readonly Dictionary<Channels, byte> _channelsMap = [];

    public ChannelsConfig(params ChannelInfo[] channels)
    {
        ChannelsMapList = channels;
        for (var id = 0; id < channels.Length; id++)
            _channelsMap.TryAdd(channels[id].Channel, checked((byte)id));
    }

    public IReadOnlyList<ChannelInfo> ChannelsMapList { get; }

    public static ChannelsConfig Battle() =>
        new(
            new(Channels.SystemsMessages, QosType.Reliable),
            new(Channels.GameFullState, QosType.Reliable),
            new(Channels.PlayerInput, QosType.UnreliableSequenced),
            new(Channels.Reliable, QosType.Reliable),
            new(Channels.FastReliable, QosType.AllCostDelivery),
            new(Channels.Unreliable, QosType.Unreliable),
            new(Channels.GlobalBattleData, QosType.Reliable),
            new(Channels.UnreliableSequenced, QosType.UnreliableSequenced),
            new(Channels.GameCompressedState, QosType.UnreliableSequenced),
            new(Channels.UnreliableFragmentedSequenced, QosType.ReliableSequenced)
        );

    public int GetChannelID(Channels channel) =>
        _channelsMap.TryGetValue(channel, out var id)
            ? id
            : throw new KeyNotFoundException(
                $"Not found id for channel: {channel}. Please add to channelConfig in {nameof(ChannelsConfig)}"
            );
}
