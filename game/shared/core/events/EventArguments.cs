/*
 * Argument objects that events hand to their handlers, with no value, one value, a key and a
 * value, or an exception. The values are mutable fields, so a sender can refill one object for
 * many dispatches.
 */
namespace Core.EventSystem;

public interface IEventArgs;

public class GameEventArgs : IEventArgs
{
    public static GameEventArgs Empty { get; } = new();
}

public class GameEventSimpleArg<T>(T value) : GameEventArgs
{
    public T value = value;
}

public class GameEventPairArgs<K, V>(K key, V value) : GameEventSimpleArg<V>(value)
{
    public K Key = key;
}

/// <summary>Reused event arguments: read them during the call and do not keep them.</summary>
public class GenericEventArg<T> : IEventArgs
{
    public T Value;

    public GenericEventArg()
        : this(default!) { }

    public GenericEventArg(T value) => Value = value;
}

/// <inheritdoc/>
public class GenericPairEventArgs<K, V> : GenericEventArg<V>
{
    public K Key;

    public GenericPairEventArgs()
        : this(default!, default!) { }

    public GenericPairEventArgs(K key, V value)
        : base(value) => Key = key;

    /// <summary>
    /// Refills the same object for the next dispatch; a handler that kept it sees the new key and
    /// value.
    /// </summary>
    public void SetContent(K key, V value)
    {
        Key = key;
        Value = value;
    }
}

public class EventExceptionArgs(Exception? exception) : IEventArgs
{
    /// <summary>
    /// Creates a new object on every read, unlike GameEventArgs.Empty, so it cannot be recognised
    /// by reference.
    /// </summary>
    public static EventExceptionArgs Empty => new(null);

    public Exception? Exception { get; } = exception;
}
