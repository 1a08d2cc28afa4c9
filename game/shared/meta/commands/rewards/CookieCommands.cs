using Engine;
using Game.Core.Shared;

namespace ApplicationSystems.DataModels;

// Cookies are not offered: no table registers these commands, although the master's accepted list names the intent.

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
