using Newtonsoft.Json;

namespace Game.Core.Shared;

/// <summary>A numbered command, or a request of the authoritative side. Requests that wait for a player are stored in this form too.</summary>
public class BatchCommandArgs : SMessageBase, ISessionMessage
{
    public string SessionKey { get; set; } = "";
    public uint Number { get; set; }
    public ContextType ContextType { get; set; }

    /// <summary>Empty for a plain command; a request and its echo carry the same id.</summary>
    public string RequestId { get; set; } = "";

    public string CommandName { get; set; } = "";

    [JsonConverter(typeof(SharedArgsJsonConverter))]
    public SharedArgsMessage CommandArgs { get; set; } = new();

    public override void Deserialize(SNetworkReader reader)
    {
        SessionKey = reader.ReadString();
        RequestId = reader.ReadString();
        ContextType = (ContextType)reader.ReadByte();
        Number = reader.ReadUInt32();
        var command = MessageSharedCommand.GetCommand(reader.ReadMessage<MessageBytes>());
        CommandName = command.name;
        CommandArgs = command.args;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write(RequestId);
        writer.Write((byte)ContextType);
        writer.Write(Number);
        writer.Write(MessageSharedCommand.GetMessage(CommandName, CommandArgs));
    }

    public override string ToString() =>
        $"cmdNumber:{Number} name:{CommandName} SL:{ContextType} args:{CommandArgs.GetType().Name} args:{CommandArgs}  session:{Secret.Hash(SessionKey)} ";
}
