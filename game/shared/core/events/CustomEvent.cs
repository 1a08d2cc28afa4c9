namespace Core.EventSystem;

/// <summary>Something that happens once and remembers that it did, and with which value.</summary>
public class CustomEvent<T>
{
    readonly GameEventSimpleArg<T> _args = new(default!);

    public GameEvent<GameEventSimpleArg<T>> OnValueChanged { get; } = new();

    public bool Happened { get; set; }

    /// <summary>Setting it makes it happen, each time.</summary>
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
