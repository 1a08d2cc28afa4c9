namespace App.DependencyInjection;

/// <summary>A registry of objects by id. An enumeration value and its name are the same id.</summary>
public interface IDiContainer
{
    /// <exception cref="InvalidOperationException">The id is already bound.</exception>
    void Bind(string id, object? target);

    /// <inheritdoc cref="Bind(string, object?)"/>
    void Bind(Enum id, object? target);

    /// <exception cref="KeyNotFoundException">The id is not bound.</exception>
    /// <exception cref="InvalidCastException">The object is of another type.</exception>
    T? Resolve<T>(string id);

    /// <inheritdoc cref="Resolve{T}(string)"/>
    T? Resolve<T>(Enum id);
}

/// <inheritdoc/>
public class DIContainer : IDiContainer
{
    readonly Dictionary<string, object?> _targets = [];

    public void Bind(string id, object? target)
    {
        if (!_targets.TryAdd(id, target))
            throw new InvalidOperationException($"{this}. Already binded with id: {id}, Target: {_targets[id]}");
    }

    public void Bind(Enum id, object? target) => Bind(id.ToString(), target);

    public T? Resolve<T>(string id) =>
        _targets.TryGetValue(id, out var target) ? (T?)target : throw new KeyNotFoundException($"{this}. Not found target with id: {id}");

    public T? Resolve<T>(Enum id) => Resolve<T>(id.ToString());
}
