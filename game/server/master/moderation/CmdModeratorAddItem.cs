namespace MasterServer;

/// <summary>Grants an item to any account.</summary>
[CommandName(WireNames.CmdModeratorAddItem)]
public sealed class CmdModeratorAddItem(IDefinitionHolder definitions, IPlayerRequestExecute playerRequests)
    : CmdModerator<SharedArgsAddItem>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsAddItem args)
    {
        // The player's client would refuse an unknown item later, when nobody looks at the answer.
        if (definitions.GetGameMeta().FindItem(args.itemType) is null)
            return $"There is no item {args.itemType}. content/definitions/gameMeta.json lists them.";
        var item = new SharedArgsSimpleKeyValue(args.itemType, args.count);
        return Green(
            $"AddItemResult:{NameOf(playerRequests.RequestExecuteSharedCommand(args.playerId, WireNames.CmdClientAddItem, item))}"
        );
    }
}
