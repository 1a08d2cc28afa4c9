/*
 * Checks the item id for commands that alter a count, then hands its game meta row to the derived
 * class's Change, which decides what the number means. The checks sit in Apply, ahead of Change,
 * so a refused id leaves the inventory untouched. No check is made of the number itself at this
 * level.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Changes the count of one item that is defined and has a row in the game meta.</summary>
public abstract class ItemCountCommand(IDefinitionHolder definitions) : PlayerCommand<SharedArgsSimpleKeyValue>
{
    readonly DefinitionGameMeta _gameMeta = definitions.GetGameMeta();

    protected abstract void Change(IModelPlayerState context, DefinitionItemMeta meta, int value);

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleKeyValue args)
    {
        if (!definitions.TryGetDefinition(args.name, out _))
            return Error($"Item defId:{args.name} is not exist!");
        if (_gameMeta.FindItem(args.name) is not { } meta)
            return Error($"Item defId:{args.name} is not find in static meta config!");
        Change(context, meta, args.value);
        // The message names the number asked for; the stored count may differ, since a derived
        // class can clamp it.
        return Done($"userId:{context.PlayerState.playerId} {GetType().Name}:{args.name} count:{args.value} success!");
    }
}
