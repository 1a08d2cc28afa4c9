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

    /// <summary>
    /// Unpacks the command inside a <see cref="SharedArgsPlayerCommand"/>, which may not hold yet another. Each level copies the rest of
    /// the message, so a few deeply nested ones would stall the master.
    /// </summary>
    public static MessageSharedCommand GetInnerCommand(MessageBytes message)
    {
        var command = new MessageSharedCommand();
        command.Read(new SNetworkReader(message.value), isInner: true);
        return command;
    }

    public override void Deserialize(SNetworkReader reader) => Read(reader, isInner: false);

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(name);
        writer.Write(WireNames.OfClass(args.GetType()));
        writer.Write(args);
    }

    void Read(SNetworkReader reader, bool isInner)
    {
        name = reader.ReadString();
        args = WireNames.Create<SharedArgsMessage>(reader.ReadString());
        if (isInner && args is SharedArgsPlayerCommand)
            throw new InvalidDataException("A command for a player holds another one.");
        args.Deserialize(reader);
    }
}
