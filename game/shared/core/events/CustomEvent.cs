namespace Core.EventSystem;

/// <summary>An event that remembers that it happened, and its value.</summary>
public class CustomEvent<T>
{
    readonly GameEventSimpleArg<T> _args = new(default!);

    public GameEvent<GameEventSimpleArg<T>> OnValueChanged { get; } = new();

    public bool Happened { get; set; }

    /// <summary>The event's value. Every assignment raises the event.</summary>
    public T Value
    {
        get => _args.value;
        set
        {
            Happened = true;
            _args.value = value;
            OnValueChanged.Dispatch(this, _args);
        }
    }
}
