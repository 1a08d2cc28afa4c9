/*
 * Takes one notification off the player's list; check and removal share IndexOf, so both settle on
 * the same entry.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Removes the first notification of this type and target.</summary>
[CommandName(WireNames.CmdClientRemoveNotification)]
public class CmdClientRemoveNotification : PlayerCommand<SharedArgsNotification>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsNotification args) =>
        IndexOf(context, args) < 0 ? Error($"Notification is not exist type:{args.type} target:{args.notificationTarget}") : Done();

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsNotification args)
    {
        // IndexOf gives -1 when nothing matches, which RemoveAt rejects with an exception, so
        // CanExecute must have passed.
        context.PlayerState.notification.RemoveAt(IndexOf(context, args));
        return Done();
    }

    /// <summary>
    /// With two equal notifications the earlier goes first, and the other needs a second command.
    /// </summary>
    static int IndexOf(IModelPlayerState context, SharedArgsNotification args) =>
        context.PlayerState.notification.FindIndex(item =>
            item.NotificationType == args.type && item.notificationTargetData == args.notificationTarget
        );
}
