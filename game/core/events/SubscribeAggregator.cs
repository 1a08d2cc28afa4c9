using Core.EventSystem;
using EngineCore.NotifierTypes;

namespace EngineCore.Aggregators;

/// <summary>Subscribes on behalf of its owner and drops everything at once when the owner is released.</summary>
public class SubscribeAggregator
{
    readonly List<(IGameEvent Event, Delegate Handler)> _eventSubscriptions = [];

    public void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler)
    {
        messageEvent.AddSubscription(handler);
        _eventSubscriptions.Add((messageEvent, handler));
    }

    /// <summary>Also calls the handler at once.</summary>
    public void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler, T defaultValue)
    {
        ListenEvent(messageEvent, handler);
        handler(this, defaultValue);
    }

    /// <summary>Hears each change of the value, and its current state at once if asked to.</summary>
    public void ListenEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler, bool invokeAfterSubscribe = false)
    {
        ListenEvent(property.OnValueChanged, handler);
        if (invokeAfterSubscribe)
            handler(property, new(property.Value));
    }

    /// <summary>Raises the second event, with the same sender and arguments, whenever the first is raised.</summary>
    public void Redispatch<T>(IGameEvent<T> eventSource, IGameEvent<T> eventRepeater) => ListenEvent(eventSource, eventRepeater.Dispatch);

    /// <summary>Drops every subscription of this handler that was made here.</summary>
    public void UnsubscribeEvent<T>(IGameEvent<T> eventInstance, MessageHandler<T> handler)
    {
        for (var i = _eventSubscriptions.Count - 1; i >= 0; i--)
        {
            if (_eventSubscriptions[i].Event != eventInstance || !_eventSubscriptions[i].Handler.Equals(handler))
                continue;
            eventInstance.RemoveSubscription(handler);
            _eventSubscriptions.RemoveAt(i);
        }
    }

    public void UnsubscribeEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler) =>
        UnsubscribeEvent(property.OnValueChanged, handler);

    /// <summary>Drops everything. The aggregator can listen again afterwards.</summary>
    public void Unsubscribe()
    {
        foreach (var (gameEvent, handler) in _eventSubscriptions)
            gameEvent.RemoveSubscription(handler);
        _eventSubscriptions.Clear();
    }
}
