/*
 * Moves an item to its next level and takes the price from the player's inventory. CanExecute
 * requires a definition, a game meta row, a price row and an upgrades row, then looks at the
 * player's coins and shards. Apply runs Upgrade inside Guarded; Upgrade works out the level and
 * price again and takes each lookup as non-null, so it depends on a passed check.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Raises an item by one level for coins and its own shards.</summary>
[CommandName(WireNames.CmdClientUpgradeItem)]
public class CmdClientUpgradeItem(IDefinitionHolder definitions, IAnalyticsPurchase analytics) : PlayerCommand<SharedArgsSimpleString>
{
    readonly DefinitionGameMeta _gameMeta = definitions.GetGameMeta();

    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        var state = context.PlayerState;
        if (!definitions.TryGetTypedDefinition<IDefinitionItem>(id, out var definition))
            return Error($"Item:{id} is not exist in definitionHolder!");
        if (_gameMeta.FindItem(id) is null)
            return Error($"Item:{id} is not exist in definitionGameMeta");
        if (definition is not IUpgradableItem upgradable)
            return Error($"Item:{id} is not upgradable ");
        if (!state.GetLevel(id, out var level, out var error))
            return Error(error);
        var target = level + 1;
        // Prices depend on the level alone, while the upgrades table is searched by item and
        // level. An item at level 3 needs the price row for level 4 and its own upgrades row for
        // level 4; if either is missing, it can rise no further.
        if (FindPrice(target) is not { } price)
            return Error($"Item:{id} not find upgrade priсe for level:{target} in game meta");
        if (!_gameMeta.upgrades.Exists(row => row.definitionId == id && row.level == target))
            return Error($"Item:{id} not find level:{target} in upgrades");

        // Coins and shards are both tested before answering, so a player short of both gets both
        // ids in one refusal.
        var missing = new ResultNoResources();
        if (!ManagerMetaStateV2.CheckItemCount(state, DefinitionConst.soft, price.soft, out _))
            missing.Add(DefinitionConst.soft, 1);
        if (!ManagerMetaStateV2.CheckItemCount(state, upgradable.ShardItem, price.shards, out _))
            missing.Add(upgradable.ShardItem, 1);
        return missing.deficit.Count == 0 ? Done() : new SlExecutionResultExtended(ExecutionResult.NoResources, missing);
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args) =>
        Guarded(() => Upgrade(context.PlayerState, args.value));

    SlExecutionResult Upgrade(ModelPlayerState state, string id)
    {
        state.GetLevel(id, out var level);
        var target = level + 1;
        var price = FindPrice(target)!;
        state.FindItem(id)!.level.Value = target;
        state.FindItem(DefinitionConst.soft)!.Add(-price.soft);
        state.FindItem(((IUpgradableItem)definitions[id]).ShardItem)!.Add(-price.shards);
        // Reported last, after level, coins and shards have changed.
        analytics.SendUpgradeItem(id, target);
        return Done($"userId:{state.playerId} {GetType().Name}:{id} to level:{target} success!");
    }

    DefinitionUpgradePrice? FindPrice(int level) => _gameMeta.upgradesPrice.Find(row => row.level == level);
}
