namespace EngineCore.Pool;

/// <summary>Gives items of whatever type is asked for.</summary>
public interface IUniversalPool
{
    T GetItem<T>()
        where T : class, new();
}
