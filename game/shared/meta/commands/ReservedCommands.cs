namespace ApplicationSystems.DataModels;

// These commands have their names reserved, but no behaviour. No table registers them.

[CommandName(WireNames.CmdClientDebugStart)]
public class CmdClientDebugStart : PlayerCommand<SharedArgsSimpleString>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args) =>
        throw new NotImplementedException();
}

[CommandName(WireNames.CmdClientEventTilesEnd)]
public class CmdClientEventTilesEnd : PlayerCommand<SharedArgsSimpleString>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args) =>
        throw new NotImplementedException();
}
