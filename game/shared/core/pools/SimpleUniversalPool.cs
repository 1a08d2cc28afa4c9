namespace EngineCore.Pool;

/// <summary>Keeps nothing.</summary>
public class SimpleUniversalPool : IUniversalPool
{
    public T GetItem<T>()
        where T : class, new() => new();
}
