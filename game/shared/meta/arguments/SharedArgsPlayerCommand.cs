/*
 * Wraps a command with the account it is meant for. Serialize writes the account id, then packs
 * name and arguments into one inner message through MessageSharedCommand. Deserialize unpacks that
 * message and takes both from it, so the two methods must stay in step.
 */
using Newtonsoft.Json;

namespace Game.Core.Shared;

/// <summary>A command to be run on the data of a player.</summary>
public class SharedArgsPlayerCommand : SharedArgsMessage
{
    /// <summary>The player's account.</summary>
    public int AccId { get; set; }

    public string CommandName { get; set; } = "";

    [JsonConverter(typeof(SharedArgsJsonConverter))]
    public SharedArgsMessage CommandArgs { get; set; } = new();

    public override void Deserialize(SNetworkReader reader)
    {
        AccId = reader.ReadInt32();
        var command = MessageSharedCommand.GetInnerCommand(reader.ReadMessage<MessageBytes>());
        CommandName = command.name;
        CommandArgs = command.args;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(AccId);
        writer.Write(MessageSharedCommand.GetMessage(CommandName, CommandArgs));
    }
}
