namespace App.DependencyInjection;

/// <summary>A registry of objects by id. An enumeration value and its name are the same id.</summary>
public class DIContainer
{
    readonly Dictionary<string, object?> _targets = [];

    /// <exception cref="InvalidOperationException">The id is already bound.</exception>
    public void Bind(string id, object? target)
    {
        if (!_targets.TryAdd(id, target))
            throw new InvalidOperationException($"{this}. Already binded with id: {id}, Target: {_targets[id]}");
    }

    /// <inheritdoc cref="Bind(string, object?)"/>
    public void Bind(Enum id, object? target) => Bind(id.ToString(), target);

    /// <exception cref="KeyNotFoundException">The id is not bound.</exception>
    /// <exception cref="InvalidCastException">The object is of another type.</exception>
    public T? Resolve<T>(string id) =>
        _targets.TryGetValue(id, out var target) ? (T?)target : throw new KeyNotFoundException($"{this}. Not found target with id: {id}");

    /// <inheritdoc cref="Resolve{T}(string)"/>
    public T? Resolve<T>(Enum id) => Resolve<T>(id.ToString());
}
