/*
 * Keeps one object per type key and hands it back typed. A failed lookup does not throw: it
 * returns false with a reason, which is also logged as a warning.
 */
using System.Diagnostics.CodeAnalysis;

namespace App;

public interface IContext;

/// <summary>A collection of objects keyed by type.</summary>
public class ContextComponented : IContext
{
    public Dictionary<Type, object> components = [];

    public void AddComponent(Type type, object component)
    {
        // A second object under the same key is refused and the first one stays.
        if (!components.TryAdd(type, component))
            throw new ArgumentException($"Component type:{component.GetType()} is exist");
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? component, out string error)
    {
        // The key must match exactly: an object added under its class is not found through its
        // interface.
        if (components.TryGetValue(typeof(T), out var found) && found is T typed)
        {
            component = typed;
            error = "";
            return true;
        }
        error = found is null ? $"{typeof(T).Name} is not find!" : $"component elem {found.GetType().Name} is not type {typeof(T).Name}";
        component = default;
        LoggerApplication.LogWarning(error);
        return false;
    }
}
