using Game.Client.Gui;

namespace Core.EventSystem;

/// <summary>A component that listens to events and buttons.</summary>
public abstract class EventBasedEngineComponent : Component
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();
    protected EngineEventAggregator EngineEventAggregator { get; } = new();

    protected void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler) =>
        SubscribeAggregator.ListenEvent(messageEvent, handler);

    /// <summary>Subscribes to a property's changes, and optionally calls the handler at once with this component as the sender.</summary>
    protected void ListenEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler, bool invoke = false)
    {
        SubscribeAggregator.ListenEvent(property, handler);
        if (invoke)
            handler(this, new(property.Value));
    }

    /// <summary>Repeats every dispatch of the source on the repeater.</summary>
    protected void ListenEvent<T>(IGameEvent<T> sourceEvent, IGameEvent<T> repeaterEvent) =>
        SubscribeAggregator.Redispatch(sourceEvent, repeaterEvent);

    /// <summary>Calls the handler on every click, with the button as the sender.</summary>
    protected void ListenEvent(Button button, MessageHandler<GameEventArgs> handler) => EngineEventAggregator.ListenEvent(button, handler);

    /// <summary>Dispatches the repeater on every click.</summary>
    protected void ListenEvent(Button button, IGameEvent<GameEventArgs> repeaterEvent) => ListenEvent(button, repeaterEvent.Dispatch);

    protected void UnsubscribeEvent()
    {
        SubscribeAggregator.Unsubscribe();
        EngineEventAggregator.Unsubscribe();
    }
}
