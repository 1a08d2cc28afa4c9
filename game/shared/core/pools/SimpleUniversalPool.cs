namespace EngineCore.Pool;

/// <summary>A universal pool that always creates new items.</summary>
public class SimpleUniversalPool : IUniversalPool
{
    public T GetItem<T>()
        where T : class, new() => new();
}
