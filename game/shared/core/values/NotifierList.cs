/*
 * Extends the plain list with methods that hide the inherited ones, make the change through the
 * base class and then raise an event. The hiding goes by the static type: a call through a
 * variable typed as the plain list or one of its interfaces runs the plain method and raises
 * nothing. Each kind of event reuses one argument object, so a handler must copy what it wants to
 * keep.
 */
namespace EngineCore.NotifierTypes;

/// <summary>An observable list. Only its own methods raise events; those inherited from the plain list do not.</summary>
public class NotifierList<T> : List<T>
{
    readonly GenericPairEventArgs<int, T> _onAddItemArgs = new();
    readonly GenericEventArg<IEnumerable<T>> _onAddRangeArgs = new();
    readonly GenericEventArg<IEnumerable<T>> _onClearArgs = new();
    readonly GenericPairEventArgs<int, T> _onElementChangeArgs = new();
    readonly GenericPairEventArgs<int, T> _onRemoveArgs = new();

    /// <summary>Index and item.</summary>
    public IGameEvent<GenericPairEventArgs<int, T>> OnAddItem { get; } = new GameEvent<GenericPairEventArgs<int, T>>();

    public IGameEvent<GenericEventArg<IEnumerable<T>>> OnAddRange { get; } = new GameEvent<GenericEventArg<IEnumerable<T>>>();

    /// <summary>Raised on clearing, with a copy of the former content.</summary>
    public IGameEvent<GenericEventArg<IEnumerable<T>>> OnClear { get; } = new GameEvent<GenericEventArg<IEnumerable<T>>>();

    /// <summary>Index and new item.</summary>
    public IGameEvent<GenericPairEventArgs<int, T>> OnElementChange { get; } = new GameEvent<GenericPairEventArgs<int, T>>();

    /// <summary>The index it had, and the item.</summary>
    public IGameEvent<GenericPairEventArgs<int, T>> OnRemoveItem { get; } = new GameEvent<GenericPairEventArgs<int, T>>();

    public new T this[int index]
    {
        get => base[index];
        // Unlike NotifierDictionary in its ValueChange mode, this announces an equal value too.
        set
        {
            base[index] = value;
            Notify(OnElementChange, _onElementChangeArgs, index, value);
        }
    }

    public new void Add(T item)
    {
        base.Add(item);
        Notify(OnAddItem, _onAddItemArgs, Count - 1, item);
    }

    public new void Insert(int index, T item)
    {
        base.Insert(index, item);
        // The items behind the new one move up by one without an event of their own.
        Notify(OnAddItem, _onAddItemArgs, index, item);
    }

    public new void AddRange(IEnumerable<T> items)
    {
        base.AddRange(items);
        // Listeners get the caller's object, so a lazy sequence runs again when they enumerate it.
        _onAddRangeArgs.Value = items;
        OnAddRange.Dispatch(this, _onAddRangeArgs);
    }

    public new bool Remove(T item)
    {
        // The first equal item is taken. From a, b, c, removing b reports index 1, where c stands
        // by then.
        var index = IndexOf(item);
        if (index < 0)
            return false;
        base.RemoveAt(index);
        Notify(OnRemoveItem, _onRemoveArgs, index, item);
        return true;
    }

    public new void RemoveAt(int index)
    {
        // Read before the removal, since afterwards the index names the next item or none.
        var item = base[index];
        base.RemoveAt(index);
        Notify(OnRemoveItem, _onRemoveArgs, index, item);
    }

    public new void Clear()
    {
        _onClearArgs.Value = new List<T>(this);
        base.Clear();
        OnClear.Dispatch(this, _onClearArgs);
    }

    void Notify(IGameEvent<GenericPairEventArgs<int, T>> changed, GenericPairEventArgs<int, T> args, int index, T item)
    {
        args.SetContent(index, item);
        changed.Dispatch(this, args);
    }
}
