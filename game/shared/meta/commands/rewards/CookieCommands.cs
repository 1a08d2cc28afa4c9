namespace ApplicationSystems.DataModels;

// The game offers no cookies, so nothing registers these commands. The white list names the intent all the same.

[CommandName(WireNames.CmdClientGetCookieIntent)]
public class CmdClientGetCookieIntent(Container container) : PlayerCommand<SharedArgsSimpleString>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args) =>
        Guarded(() =>
        {
            container.TryResolve<IManagerMasterMetaCookies>()?.GetCookie(context.PlayerState.playerId, args.value);
            return Done();
        });
}

[CommandName(WireNames.CmdClientGetCookie)]
public class CmdClientGetCookie : PlayerCommand<SharedArgsPlayerBoxItems>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsPlayerBoxItems args)
    {
        LoggerCookies.LogDebug($"Open cookie test: {args.Items.Count}");
        return Done();
    }
}
