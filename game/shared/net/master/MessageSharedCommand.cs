using App.Network;
using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>A command's name and arguments, packed for embedding in other messages.</summary>
public class MessageSharedCommand : SMessageBase
{
    public string name = "";
    public SharedArgsMessage args = new();

    public static MessageBytes GetMessage(string cmdName, SharedArgsMessage args)
    {
        var writer = new SNetworkWriter();
        writer.Write(new MessageSharedCommand { name = cmdName, args = args });
        return writer.IsBroken
            ? throw new InvalidDataException($"Command {cmdName} can't be packed. {writer.BrokenReason}")
            : new MessageBytes(writer.ToArray());
    }

    public static MessageSharedCommand GetCommand(MessageBytes message) =>
        new SNetworkReader(message.value).ReadMessage<MessageSharedCommand>();

    public override void Deserialize(SNetworkReader reader)
    {
        name = reader.ReadString();
        args = WireNames.Create<SharedArgsMessage>(reader.ReadString());
        args.Deserialize(reader);
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(name);
        writer.Write(WireNames.OfClass(args.GetType()));
        writer.Write(args);
    }
}
