/*
 * Adds the rolled items to the inventory, takes over the new luck values and counts the opened
 * boxes; the box itself is spent by CmdClientOpenBoxIntent.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Applies what the master rolled for a box.</summary>
[CommandName(WireNames.CmdClientOpenBox)]
public class CmdClientOpenBox(IDefinitionHolder definitions, Container container) : PlayerCommand<SharedArgsPlayerBoxItems>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsPlayerBoxItems args)
    {
        var state = context.PlayerState;
        foreach (var (id, change) in args.Items)
        {
            if (context.TryGetInventoryItem(id, out var item))
                item.AddClamped(change);
            else
                state.inventory.Add(new(id, change));
        }
        // Both luck values arrive ready-made and replace the old ones; they are not added.
        state.lucky.Value = args.Lucky;
        state.skinLucky.Value = args.SkinLucky;
        // One command can count for several boxes: a rule with a boxCount of 10 adds 10. Without
        // such a rule the statistic stays as it is.
        if (definitions.TryGetDataTypedComponent<ChestShardfallRandom>(args.BoxDefinitionId, out var rule))
            state.statistic.openBoxCount += rule.boxCount;
        container.TryResolve<IAnalyticsBox>()?.SendOpenBox(args.BoxDefinitionId, args.Items);
        return Done($"User:{state.playerId} add chest items {args.Items.Count}");
    }
}
