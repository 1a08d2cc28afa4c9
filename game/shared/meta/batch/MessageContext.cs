/*
 * Serves as both the request for a context and its answer. The request needs only the context's
 * type; the answer adds a status, the class name and the JSON, from which DoLoadSharedContext
 * rebuilds the model. Serialize and Deserialize must keep one field order, since no names are
 * written.
 */
namespace Game.Core.Shared;

public enum ResponseStatus : byte
{
    Fail = 0,
    Success = 1,
    NotFindSession = 2,
    ContextIsNotExist = 3,
}

/// <summary>Asks the master for a whole context, and carries it back as JSON.</summary>
public class MessageContext(ContextType contextType) : SMessageBase, ISessionMessage
{
    public MessageContext()
        : this(ContextType.None) { }

    public string SessionKey { get; set; } = "";
    public ContextType ContextType { get; set; } = contextType;
    /// <summary>
    /// Is Fail (0) until set, so success has to be stated explicitly.
    /// </summary>
    public ResponseStatus Status { get; set; }

    /// <summary>The name of the context's class in <see cref="WireNames"/>.</summary>
    public string ModelType { get; set; } = "";

    public string ModelValue { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        SessionKey = reader.ReadString();
        ContextType = (ContextType)reader.ReadByte();
        Status = (ResponseStatus)reader.ReadByte();
        ModelType = reader.ReadString();
        ModelValue = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write((byte)ContextType);
        writer.Write((byte)Status);
        writer.Write(ModelType);
        writer.Write(ModelValue);
    }
}
