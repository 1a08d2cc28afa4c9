using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>A node's parameter: a constant, or a variable of the blackboard that is read and written live.</summary>
public abstract class Parameter
{
    static readonly ConcurrentDictionary<Type, FieldInfo[]> _fields = new();

    private protected Parameter() { }

    /// <summary>Binds a parameter to a variable: <c>Distance = Parameter.From("SeeDistance")</c>.</summary>
    public static VariableName From(string name) => new(name);

    internal abstract void Bind(Blackboard board);

    internal static void BindAll(Node node, Blackboard board)
    {
        foreach (var field in _fields.GetOrAdd(node.GetType(), FindFields))
            ((Parameter?)field.GetValue(node))?.Bind(board);
    }

    static FieldInfo[] FindFields(Type type)
    {
        var found = new List<FieldInfo>();
        for (var at = type; at is not null && at != typeof(Node); at = at.BaseType)
            found.AddRange(
                at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                    .Where(field => field.FieldType.IsAssignableTo(typeof(Parameter)))
            );
        return [.. found];
    }
}

/// <summary>The name of a blackboard variable. It converts to a <see cref="Parameter{T}"/>.</summary>
public readonly record struct VariableName(string Name);

/// <summary>A parameter of one type. A plain value becomes a constant.</summary>
public sealed class Parameter<T> : Parameter
{
    readonly string? _name;
    readonly T _constant = default!;
    Variable<T>? _variable;

    Parameter(T constant) => _constant = constant;

    Parameter(string name) => _name = name;

    /// <summary>The constant, or the variable's value as it is now. A constant can't be written.</summary>
    public T Value
    {
        get =>
            _variable is not null ? _variable.Value
            : _name is null ? _constant
            : throw Unbound();
        set
        {
            if (_name is null)
                throw new InvalidOperationException("A constant parameter can't be written; bind it to a variable.");
            (_variable ?? throw Unbound()).Value = value;
        }
    }

    InvalidOperationException Unbound() => new($"The parameter bound to \"{_name}\" is read before its tree has started.");

    internal override void Bind(Blackboard board) => _variable = _name is null ? null : board.Require<T>(_name);

    /// <summary>Wraps a constant as a parameter.</summary>
    public static implicit operator Parameter<T>(T constant) => new(constant);

    /// <summary>A variable of the blackboard.</summary>
    public static implicit operator Parameter<T>(VariableName variable) => new(variable.Name);
}
