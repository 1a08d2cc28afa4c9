namespace ApplicationSystems.DataModels;

/// <summary>Spends a box. The master rolls its content and delivers it as a request of <see cref="CmdClientOpenBox"/>.</summary>
[CommandName(WireNames.CmdClientOpenBoxIntent)]
public class CmdClientOpenBoxIntent(IDefinitionHolder definitions, Container container) : PlayerCommand<SharedArgsSimpleString>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        if (FindRule(id) is null)
            return new(ExecutionResult.NoDefinition, $"Open box intent fail. Chests:{id} not exist");
        if (!ManagerMetaStateV2.CheckItemCount(context.PlayerState, id, 1, out _))
            return Lacks(id, 1, $"for open {id}");
        return Done($"userId:{context.PlayerState.playerId} CmdClientOpenBoxIntent:{id} CanExecute success!");
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args) =>
        Guarded(() => Open(context.PlayerState, args.value));

    SlExecutionResult Open(ModelPlayerState state, string id)
    {
        // The roll comes first, so that the player keeps the box if it fails.
        container.TryResolve<IManagerMasterMetaBoxes>()?.OpenBox(state.playerId, id, FindRule(id)!.boxCount);
        state.FindItem(id)!.Add(-1);
        return Done($"User:{state.playerId} open chest:{id}");
    }

    ChestShardfallRandom? FindRule(string id) => definitions.TryGetDataTypedComponent<ChestShardfallRandom>(id, out var rule) ? rule : null;
}
