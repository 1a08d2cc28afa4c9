/*
 * Typed events that call their handlers synchronously, in the order of subscription. The interface
 * without a type parameter lets an owner of mixed subscriptions, such as SubscribeAggregator,
 * remove them without knowing the argument type.
 */
namespace Core.EventSystem;

public delegate void MessageHandler<T>(object sender, T args);

public interface IGameEvent
{
    void Init();
    void Uninit();
    void RemoveSubscription(Delegate handler);
}

public interface IGameEvent<T> : IGameEvent
{
    void AddSubscription(MessageHandler<T> handler);
    void RemoveSubscription(MessageHandler<T> handler);
    void Dispatch(object dispatcher, T args);
    void Clear();
}

public class GameEvent<T> : IGameEvent<T>
{
    // Copy-on-write, so a running dispatch keeps the handlers it started with.
    MessageHandler<T>[] _handlers = [];

    public virtual void Init() { }

    public virtual void Uninit() { }

    public void AddSubscription(MessageHandler<T> handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        // A handler added during a dispatch is first called by the next one. Adding the same
        // handler twice makes it run twice.
        _handlers = [.. _handlers, handler];
    }

    /// <summary>Removes the last added subscription of the same function on the same object.</summary>
    public void RemoveSubscription(MessageHandler<T> handler)
    {
        // Delegates are equal when target and method are, so a newly made delegate for the same
        // method is found. From A, B, A, removing A leaves A, B; an unknown handler changes
        // nothing.
        var index = Array.LastIndexOf(_handlers, handler);
        if (index >= 0)
            _handlers = [.. _handlers.AsSpan(0, index), .. _handlers.AsSpan(index + 1)];
    }

    /// <summary>
    /// The delegate must be a MessageHandler of this event's own argument type, or the cast throws.
    /// </summary>
    void IGameEvent.RemoveSubscription(Delegate handler) => RemoveSubscription((MessageHandler<T>)handler);

    public void Dispatch(object dispatcher, T args)
    {
        // An exception from a handler goes to the caller, and the handlers after it are not
        // called.
        foreach (var handler in _handlers)
            handler(dispatcher, args);
    }

    /// <summary>Calls every handler, whatever one of them throws.</summary>
    public void Dispatch(object dispatcher, T args, Action<Exception> onError)
    {
        foreach (var handler in _handlers)
        {
            try
            {
                handler(dispatcher, args);
            }
            catch (Exception exception)
            {
                // An exception thrown by onError itself is not caught and ends the dispatch.
                onError(exception);
            }
        }
    }

    public void Clear() => _handlers = [];
}
