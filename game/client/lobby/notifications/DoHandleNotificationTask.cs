using EngineCore.TaskSystem;

namespace ApplicationSystems;

/// <summary>Deals with one kind of notification and removes it from the player's state. The same task is run again for each one.</summary>
public abstract class DoHandleNotificationTask : BaseTask
{
    protected ModelNotification Notification { get; private set; } = null!;

    public abstract bool CanHandle(ModelNotification notification);

    public void SetNotification(ModelNotification notification) => Notification = notification;
}
