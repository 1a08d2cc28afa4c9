using Game.Core.Shared;

namespace ApplicationSystems;

/// <summary>Shows the items of a request in a popup, and executes the request when the player has taken them.</summary>
public abstract class RequestProcessorPopupTask(SharedLogicNetExecutor executor, Container container) : RequestProcessTask, IPopupShowIntent
{
    readonly NotifierList<IPopupShowIntent> _intents = container.Resolve<IModelPopupsSession>().PopUp.Intents;
    readonly SubscribeAggregator _subscriptions = new();
    INotificationView? _view;
    bool _isTaken;

    public abstract TypePopup Type { get; }

    protected abstract string CommandName { get; }

    protected virtual GradientStyle? Border => null;

    /// <summary>The master resends a request after a session recovery; the player must not be shown the same reward twice.</summary>
    public override bool CanHandleRequest(BatchCommandArgs args) => args.CommandName == CommandName && !executor.IsRepeat(args);

    public override RequestProcessTask Clone() => (RequestProcessTask)container.Make(GetType(), executor);

    public IEnumerator Show()
    {
        if (_isTaken || _view is not null)
            yield break;
        try
        {
            OpenView();
        }
        catch
        {
            // A window that cannot open must not hold back the reward and every request behind it.
            _isTaken = true;
            throw;
        }
        var view = _view;
        while (_view == view)
            yield return null;
    }

    /// <summary>The player gets the items even if they cannot be shown.</summary>
    public void HandleShowFailed() => _isTaken = true;

    protected abstract void ShowItems(INotificationView view);

    protected override void Enter() => _intents.Add(this);

    protected override IEnumerator Execute()
    {
        while (!_isTaken)
        {
            // Leaving the lobby empties the popup queue. The reward waits for the next lobby, or no further request would ever run.
            if (!_intents.Contains(this))
            {
                CloseView();
                _intents.Add(this);
            }
            yield return null;
        }
        CloseView();
        executor.HandleRequestExecuteCommand(Args);
    }

    protected override void Exit()
    {
        _intents.Remove(this);
        CloseView();
        base.Exit();
    }

    void OpenView()
    {
        var localization = container.Resolve<ManagerLocalization>();
        _view = container.Resolve<INotificationView>();
        _view.Initialize();
        _subscriptions.ListenEvent(_view.IntentClose, (_, _) => _isTaken = true);
        _view.OpenReward(localization.GetTranslate("key_chests_reward"), localization.GetTranslate("key_take"), Border);
        ShowItems(_view);
    }

    void CloseView()
    {
        var view = _view;
        _view = null;
        _subscriptions.Unsubscribe();
        view?.Close();
        view?.Dispose();
    }
}
