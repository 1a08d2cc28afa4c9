using Game.Client;

namespace ApplicationSystems;

/// <summary>Waits for its turn in the popup queue. A notification whose popup was not closed stays for the next lobby.</summary>
public abstract class DoHandleNotificationPopup(IModelPopupsSession popups, ManagerNotifications notifications)
    : DoHandleNotificationTask,
        IPopupShowIntent
{
    bool _isClosed;
    bool _isDone;

    public abstract TypePopup Type { get; }

    public IEnumerator Show()
    {
        if (_isDone)
            yield break;
        _isClosed = false;
        Open(() => _isClosed = true);
        while (!_isClosed)
            yield return null;
        Finish();
    }

    /// <summary>A notification that cannot be shown must not hold back those behind it.</summary>
    public void HandleShowFailed() => Finish();

    protected abstract void Open(Action closed);

    protected override void Enter()
    {
        _isDone = false;
        popups.PopUp.Intents.Add(this);
    }

    protected override IEnumerator Execute()
    {
        while (!_isDone)
            yield return null;
    }

    protected override void Exit() => popups.PopUp.Intents.Remove(this);

    /// <summary>Removes the notification before it ends the task; otherwise the handler could process it a second time.</summary>
    void Finish()
    {
        notifications.RemoveNotification(Notification);
        _isDone = true;
    }
}
