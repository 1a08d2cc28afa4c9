namespace MasterServer;

/// <summary>Grants an item to any account.</summary>
[CommandName(WireNames.CmdModeratorAddItem)]
public sealed class CmdModeratorAddItem(IPlayerRequestExecute playerRequests) : CmdModerator<SharedArgsAddItem>
{
    protected override string Perform(IModelPlayerState moderator, SharedArgsAddItem args)
    {
        var item = new SharedArgsSimpleKeyValue(args.itemType, args.count);
        return Green(
            $"AddItemResult:{NameOf(playerRequests.RequestExecuteSharedCommand(args.playerId, WireNames.CmdClientAddItem, item))}"
        );
    }
}
