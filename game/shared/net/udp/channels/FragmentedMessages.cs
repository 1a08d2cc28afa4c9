namespace NotEngineApplication.Network.UDP;

/// <summary>The unfinished messages of one connection and direction, in the order of their numbers, which is that of sending.</summary>
abstract class FragmentedMessages(ChannelReliable channel, ushort connectionID)
{
    readonly List<FragmentedMessage> _messages = [];
    bool _hasComplained;

    public int Count => _messages.Count;

    protected ChannelReliable Channel { get; } = channel;
    protected ChannelEnvironment Environment { get; } = channel.Environment;
    protected ushort ConnectionID { get; } = connectionID;

    protected FragmentedMessage this[int index] => _messages[index];

    /// <summary>Frees all messages when the connection has ended.</summary>
    public virtual void Clear()
    {
        foreach (var message in _messages)
            Environment.Free(message);
        _messages.Clear();
    }

    protected FragmentedMessage? Find(uint uniqueMessageID)
    {
        var index = IndexOf(uniqueMessageID);
        return index < _messages.Count && _messages[index].UniqueMessageID == uniqueMessageID ? _messages[index] : null;
    }

    protected void Add(FragmentedMessage message) => _messages.Insert(IndexOf(message.UniqueMessageID), message);

    protected void Remove(FragmentedMessage message) => _messages.RemoveAt(IndexOf(message.UniqueMessageID));

    /// <summary>Drops invalid data. It is logged only once, so that a peer cannot flood the log.</summary>
    protected void Refuse(string message)
    {
        if (_hasComplained)
            return;
        _hasComplained = true;
        Environment.Logger.Error($"{GetType().Name}. Connection {ConnectionID}: {message}");
    }

    int IndexOf(uint uniqueMessageID)
    {
        var from = 0;
        var to = _messages.Count;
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
