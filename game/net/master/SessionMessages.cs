/*
 * Gives messages a session key through one interface, so that code can read or set the key without
 * knowing the concrete class. The three classes carry the key alone, with a string, or with bytes.
 * In each the key goes first on the wire, and the reading order must stay equal to the writing
 * order.
 */
using App.Network;
using Game.Core.Shared;

namespace ApplicationSystems;

public interface ISessionMessage
{
    string SessionKey { get; set; }
}

public class MessageSession : SharedArgsMessage, ISessionMessage
{
    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader) => SessionKey = reader.ReadString();

    public override void Serialize(SNetworkWriter writer) => writer.Write(SessionKey);
}

public class MessageSessionString : SharedArgsMessage, ISessionMessage
{
    public string Value = "";

    public MessageSessionString()
    {
    }

    public MessageSessionString(string value) => Value = value;

    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        SessionKey = reader.ReadString();
        Value = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write(Value);
    }
}

public class MessageSessionBytes : SMessageBase, ISessionMessage
{
    public string sessionId = "";
    public byte[] value = [];

    public MessageSessionBytes()
    {
    }

    public MessageSessionBytes(string sessionId, byte[] value)
    {
        this.sessionId = sessionId;
        this.value = value;
    }

    /// <summary>
    /// A second name for sessionId, not a second value: setting either one changes the key that is
    /// sent.
    /// </summary>
    public string SessionKey
    {
        get => sessionId;
        set => sessionId = value;
    }

    public override void Deserialize(SNetworkReader reader)
    {
        sessionId = reader.ReadString();
        // Pairs with WriteBytesFull below; changing only one of them breaks the layout.
        value = reader.ReadBytesAndSize();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(sessionId);
        writer.WriteBytesFull(value);
    }
}
