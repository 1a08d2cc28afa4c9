namespace EngineCore.Aggregators;

/// <summary>Subscribes on behalf of its owner and drops everything at once when the owner is released.</summary>
public class SubscribeAggregator
{
    readonly List<(object Source, Delegate Handler)> _subscriptions = [];

    public void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler)
    {
        messageEvent.AddSubscription(handler);
        _subscriptions.Add((messageEvent, handler));
    }

    /// <summary>Also calls the handler at once.</summary>
    public void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler, T defaultValue)
    {
        ListenEvent(messageEvent, handler);
        handler(this, defaultValue);
    }

    /// <summary>Subscribes to a property's changes, and optionally calls the handler at once with the current value.</summary>
    public void ListenEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler, bool invokeAfterSubscribe = false)
    {
        ListenEvent(property.OnValueChanged, handler);
        if (invokeAfterSubscribe)
            handler(property, new(property.Value));
    }

    /// <summary>Handles the value now and whenever it changes.</summary>
    public void Follow<T>(INotifierProperty<T> property, Action<T> handler) =>
        ListenEvent(property, (_, args) => handler(args.Value), invokeAfterSubscribe: true);

    public void ListenEvent(Button button, Action handler, bool invokeAfterSubscribe = false)
    {
        button.Clicked += handler;
        _subscriptions.Add((button, handler));
        if (invokeAfterSubscribe)
            handler();
    }

    /// <summary>Raises the second event, with the same sender and arguments, whenever the first is raised.</summary>
    public void Redispatch<T>(IGameEvent<T> eventSource, IGameEvent<T> eventRepeater) => ListenEvent(eventSource, eventRepeater.Dispatch);

    /// <summary>Drops every subscription of this handler that was made here.</summary>
    public void UnsubscribeEvent<T>(IGameEvent<T> eventInstance, MessageHandler<T> handler) => RemoveSubscription(eventInstance, handler);

    public void UnsubscribeEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler) =>
        RemoveSubscription(property.OnValueChanged, handler);

    public void UnsubscribeEvent(Button button, Action handler) => RemoveSubscription(button, handler);

    /// <summary>Calls the action when all subscriptions are dropped. It ends a subscription to any other kind of event.</summary>
    public void AddRelease(Action release) => _subscriptions.Add((release, release));

    /// <summary>Drops everything. The aggregator can listen again afterwards.</summary>
    public void Unsubscribe()
    {
        foreach (var (source, handler) in _subscriptions)
            Drop(source, handler);
        _subscriptions.Clear();
    }

    void RemoveSubscription(object source, Delegate handler)
    {
        for (var i = _subscriptions.Count - 1; i >= 0; i--)
        {
            if (_subscriptions[i].Source != source || !_subscriptions[i].Handler.Equals(handler))
                continue;
            Drop(source, handler);
            _subscriptions.RemoveAt(i);
        }
    }

    static void Drop(object source, Delegate handler)
    {
        if (source is Button button)
            button.Clicked -= (Action)handler;
        else if (source is Action release)
            release();
        else
            ((IGameEvent)source).RemoveSubscription(handler);
    }
}
