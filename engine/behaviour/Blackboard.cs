namespace Engine;

/// <summary>A behaviour tree's named variables, each with a fixed type.</summary>
public sealed class Blackboard
{
    readonly Dictionary<string, Variable> _variables = [];

    /// <summary>Writes a variable; an unknown name adds it. Fails if the variable is of another type.</summary>
    public void Set<T>(string name, T value) => Require<T>(name).Value = value;

    /// <summary>The variable of a name, or null if there is none. Fails if it is of another type.</summary>
    public Variable<T>? Get<T>(string name) => _variables.TryGetValue(name, out var variable) ? Cast<T>(variable) : null;

    /// <summary>The variable of a name, added with an empty value if there is none.</summary>
    internal Variable<T> Require<T>(string name)
    {
        if (_variables.TryGetValue(name, out var variable))
            return Cast<T>(variable);
        var added = new Variable<T>(name);
        _variables[name] = added;
        return added;
    }

    static Variable<T> Cast<T>(Variable variable) =>
        variable as Variable<T>
        ?? throw new InvalidCastException($"The variable \"{variable.Name}\" holds {variable.Type.Name}, not {typeof(T).Name}.");
}

/// <summary>A named value on a blackboard.</summary>
public abstract class Variable
{
    private protected Variable(string name) => Name = name;

    /// <summary>The variable's name on the blackboard.</summary>
    public string Name { get; }

    internal abstract Type Type { get; }
}

/// <summary>A named value of one type. Hold on to it to read and write without a look-up.</summary>
public sealed class Variable<T> : Variable
{
    internal Variable(string name)
        : base(name) { }

    /// <summary>The value as it is now.</summary>
    public T Value { get; set; } = default!;

    internal override Type Type => typeof(T);
}
