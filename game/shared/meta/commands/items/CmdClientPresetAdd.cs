/*
 * Turns ownership of a preset item into a preset in the player's state: CanExecute does the
 * refusing, and Apply adds the model that the definition builds.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Creates the empty preset for a preset item that the player owns.</summary>
[CommandName(WireNames.CmdClientPresetAdd)]
public class CmdClientPresetAdd(IDefinitionHolder definitions) : PlayerCommand<SharedArgsSimpleString>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        // One id serves as preset id, definition id and inventory id, so a second request for the
        // same preset is refused here.
        if (context.PlayerState.FindPreset(id) is not null)
            return Error($"Can't create presset id:{id} Presset allready!");
        if (!definitions.TryGetTypedDefinition<IDefinitionItemPreset>(id, out _))
            return new(ExecutionResult.NoDefinition, $"definitionId:{id} is not exist!");
        if (!context.TryGetInventoryItem(id, out _))
            return new(ExecutionResult.NoResources, $"Can't create presset id:{id}!");
        return Done($"Presset id {id} can be create add added!");
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args)
    {
        // The cast holds because CanExecute has found the definition under this very type.
        context.PlayerState.presets.Add(((IDefinitionItemPreset)definitions[args.value]).GetDefaultModel());
        return Done($"Presset id {args.value} create and add success!");
    }
}
