/*
 * Grants the items of an opened reward tile, after logging them as one message: a line with their
 * number first, then one line per item.
 */
namespace ApplicationSystems.DataModels;

[CommandName(WireNames.CmdOpenRewardTileApplyResult)]
public class CmdOpenRewardTileApplyResult : PlayerCommand<SharedArgsPlayerBoxItems>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsPlayerBoxItems args)
    {
        var lines = args.Items.Select(item => $"item: {item.Key}, count: {item.Value}");
        LoggerRewardTiles.LogInfo(string.Join('\n', lines.Prepend($"{GetType()} rewards count: {args.Items.Count}")));
        CmdClientUtils.AddInventoryItems(context, args.Items);
        return Done();
    }
}
