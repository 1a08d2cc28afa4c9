using System.Diagnostics.CodeAnalysis;

namespace Game.Core.Shared;

/// <summary>A detail of a result for the screens. It stays in the process that executed the command.</summary>
public interface IResultComponent;

public interface IExecutionResultComponentContainer
{
    /// <summary>Fails if there is a component of the same class already.</summary>
    void AddComponent<T>(T component)
        where T : class, IResultComponent;

    bool TryGetComponent<T>([NotNullWhen(true)] out T? component)
        where T : class, IResultComponent;
}

public class SlExecutionResultExtended(ExecutionResult result, string message = "")
    : SlExecutionResult(result, message),
        IExecutionResultComponentContainer
{
    readonly Dictionary<Type, IResultComponent> _resultInfos = [];

    public SlExecutionResultExtended(ExecutionResult result, IResultComponent component, string message = "")
        : this(result, message) => AddComponent(component);

    /// <summary>False for a plain result and for null.</summary>
    public static bool TryGetComponent<T>(SlExecutionResult? result, [NotNullWhen(true)] out T? component)
        where T : class, IResultComponent
    {
        component = null;
        return result is IExecutionResultComponentContainer container && container.TryGetComponent(out component);
    }

    public void AddComponent<T>(T component)
        where T : class, IResultComponent
    {
        if (!_resultInfos.TryAdd(component.GetType(), component))
            throw new ArgumentException($"Component type:{component.GetType()} is exist");
    }

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? component)
        where T : class, IResultComponent
    {
        component = _resultInfos.GetValueOrDefault(typeof(T)) as T;
        return component is not null;
    }
}
