namespace Core.EventSystem;

/// <summary>A plain object that listens to events.</summary>
public abstract class EventBased
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    protected void ListenEvent<T>(IGameEvent<T> messageEvent, MessageHandler<T> handler) =>
        SubscribeAggregator.ListenEvent(messageEvent, handler);

    protected void ListenEvent<T>(INotifierProperty<T> property, MessageHandler<GenericEventArg<T>> handler, bool invoke = false) =>
        SubscribeAggregator.ListenEvent(property, handler, invoke);

    /// <summary>Repeats every dispatch of the source on the repeater.</summary>
    protected void ListenEvent<T>(IGameEvent<T> sourceEvent, IGameEvent<T> repeaterEvent) =>
        SubscribeAggregator.Redispatch(sourceEvent, repeaterEvent);

    protected void UnsubscribeEvent() => SubscribeAggregator.Unsubscribe();
}
