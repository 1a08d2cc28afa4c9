/*
 * Fills an AbstractPool with plain objects: CustomCreateItem makes a new T, which serves both as
 * the item and as its own poolable.
 */
namespace EngineCore.Pool;

public class GenericPool<T> : AbstractPool<T>
    where T : class, IPoolable, new()
{
    protected override T CustomCreateItem(out IPoolable poolable)
    {
        var item = new T();
        poolable = item;
        return item;
    }
}
