using System.Runtime.CompilerServices;
using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

public enum TypeDispatchEventMode
{
    /// <summary>Every assignment is announced.</summary>
    Always = 0,

    /// <summary>An assignment of an equal value changes nothing and is not announced.</summary>
    ValueChange = 1,
}

public interface INotifierProperty<T>
{
    IGameEvent<GenericEventArg<T>> OnValueChanged { get; }
    T Value { get; set; }
}

/// <summary>An observable value. The change event is raised after the new value is stored. In JSON it is the bare value.</summary>
[JsonConverter(typeof(NotifierPropertyJsonConverter))]
public class NotifierProperty<T> : INotifierProperty<T>, IStoredProperty
{
    readonly GenericEventArg<T> _args = new();
    readonly TypeDispatchEventMode _dispatchEventMode;
    readonly Action? _onChangeAction;
    readonly object? _sender;
    readonly IEqualityComparer<T> _comparer;
    T _value = default!;

    public NotifierProperty(
        TypeDispatchEventMode dispatchEventMode = TypeDispatchEventMode.ValueChange,
        Action? onChangeAction = null,
        IEqualityComparer<T>? comparer = null
    )
    {
        _sender = this;
        _dispatchEventMode = dispatchEventMode;
        _onChangeAction = onChangeAction;
        _comparer = comparer ?? DefaultComparer();
    }

    // This overload has priority, so that a literal 0 is a value and not a mode.
    [OverloadResolutionPriority(1)]
    public NotifierProperty(
        T value,
        TypeDispatchEventMode dispatchEventMode = TypeDispatchEventMode.ValueChange,
        Action? onChangeAction = null,
        IEqualityComparer<T>? comparer = null
    )
        : this(dispatchEventMode, onChangeAction, comparer) => _value = _args.Value = value;

    /// <param name="sender">The sender of the change event, such as the model that holds the value. By default it is the property itself.</param>
    public NotifierProperty(
        object? sender,
        TypeDispatchEventMode dispatchEventMode = TypeDispatchEventMode.ValueChange,
        Action? onChangeAction = null,
        IEqualityComparer<T>? comparer = null
    )
        : this(dispatchEventMode, onChangeAction, comparer) => _sender = sender;

    public IGameEvent<GenericEventArg<T>> OnValueChanged { get; } = new GameEvent<GenericEventArg<T>>();

    public T Value
    {
        get => _value;
        set
        {
            if (_dispatchEventMode != TypeDispatchEventMode.Always && _comparer.Equals(value, _value))
                return;
            _value = value;
            _args.Value = value;
            OnValueChanged.Dispatch(_sender!, _args);
            _onChangeAction?.Invoke();
        }
    }

    void IStoredProperty.Write(JsonWriter writer, JsonSerializer serializer) => serializer.Serialize(writer, Value);

    void IStoredProperty.Read(JsonReader reader, JsonSerializer serializer) => Value = serializer.Deserialize<T>(reader)!;

    public override string ToString() => _value is null ? "NULL value" : _value.ToString() ?? "";

    // Vectors are compared with ==, under which NaN equals nothing; their Equals method differs.
    static IEqualityComparer<T> DefaultComparer()
    {
        if (typeof(T) == typeof(Vector3))
            return (IEqualityComparer<T>)(object)EqualityComparer<Vector3>.Create((a, b) => a == b);
        if (typeof(T) == typeof(Vector2))
            return (IEqualityComparer<T>)(object)EqualityComparer<Vector2>.Create((a, b) => a == b);
        return EqualityComparer<T>.Default;
    }
}
