/*
 * Wraps a plain dictionary and raises an event after a change is made through it. The indexer, Add
 * and Remove store the change first, then Notify tells the general listeners, and then the
 * handlers subscribed for that one key run with the same argument object. AddRange and Clear raise
 * a single event of their own and skip the per-key handlers. AddLate and RemoveLate only queue
 * work, which waits until the owner calls Apply. Argument objects are created once per kind of
 * event and refilled, so a handler must copy what it wants to keep.
 */
using System.Diagnostics.CodeAnalysis;

namespace EngineCore.NotifierTypes;

/// <summary>An observable dictionary, with events for all changes and for single keys.</summary>
public class NotifierDictionary<TKey, TValue> : IDictionary<TKey, TValue>
    where TKey : notnull
{
    public delegate void ItemEventHandler(object sender, GenericPairEventArgs<TKey, TValue> itemArg);

    readonly Dictionary<TKey, TValue> _dictionary = [];
    readonly TypeDispatchEventMode _dispatchEventMode;
    /// <summary>
    /// Waiting additions by key, in the order they were deferred. Deferring a key that is already
    /// waiting throws at once, while a clash with a key in the dictionary shows only in Apply.
    /// </summary>
    readonly OrderedDictionary<TKey, TValue> _lateAdditions = [];
    readonly Queue<TKey> _lateRemovals = new();
    readonly GenericPairEventArgs<TKey, TValue> _onAddItemArgs = new();
    readonly GenericEventArg<IDictionary<TKey, TValue>> _onAddRangeArgs = new();
    readonly GenericPairEventArgs<TKey, TValue> _onChangeItemArgs = new();
    readonly GenericEventArg<IDictionary<TKey, TValue>> _onClearArgs = new();
    readonly GenericPairEventArgs<TKey, TValue> _onRemoveArgs = new();
    readonly object _sender;
    /// <summary>
    /// The per-key handler tables stay null until the first subscription, so a dictionary without
    /// per-key listeners pays only a null check per change.
    /// </summary>
    Dictionary<TKey, ItemEventHandler>? _onAddItemHandlers;
    Dictionary<TKey, ItemEventHandler>? _onChangeItemHandlers;
    Dictionary<TKey, ItemEventHandler>? _onRemoveItemHandlers;

    public NotifierDictionary()
        : this(null) { }

    public NotifierDictionary(TypeDispatchEventMode dispatchEventMode)
        : this(null, dispatchEventMode) { }

    public NotifierDictionary(object? sender, TypeDispatchEventMode dispatchEventMode = TypeDispatchEventMode.ValueChange)
    {
        _sender = sender ?? this;
        _dispatchEventMode = dispatchEventMode;
    }

    public IGameEvent<GenericPairEventArgs<TKey, TValue>> OnAddItem { get; } = new GameEvent<GenericPairEventArgs<TKey, TValue>>();

    public IGameEvent<GenericEventArg<IDictionary<TKey, TValue>>> OnAddRange { get; } =
        new GameEvent<GenericEventArg<IDictionary<TKey, TValue>>>();

    /// <summary>Raised on clearing, with a copy of the former content.</summary>
    public IGameEvent<GenericEventArg<IDictionary<TKey, TValue>>> OnClear { get; } =
        new GameEvent<GenericEventArg<IDictionary<TKey, TValue>>>();

    public IGameEvent<GenericPairEventArgs<TKey, TValue>> OnElementChange { get; } = new GameEvent<GenericPairEventArgs<TKey, TValue>>();

    public IGameEvent<GenericPairEventArgs<TKey, TValue>> OnRemoveItem { get; } = new GameEvent<GenericPairEventArgs<TKey, TValue>>();

    public int Count => _dictionary.Count;

    public bool IsReadOnly => false;

    public Dictionary<TKey, TValue>.KeyCollection Keys => _dictionary.Keys;

    public Dictionary<TKey, TValue>.ValueCollection Values => _dictionary.Values;

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    public TValue this[TKey key]
    {
        get => _dictionary[key];
        set
        {
            // An unknown key is an addition: it raises OnAddItem and not OnElementChange, in
            // either mode.
            if (!_dictionary.TryGetValue(key, out var old))
            {
                Add(key, value);
                return;
            }
            // In ValueChange mode, storing 5 over 5 ends here with no event; in Always mode it
            // goes on and is announced as a change.
            if (_dispatchEventMode != TypeDispatchEventMode.Always && EqualityComparer<TValue>.Default.Equals(old, value))
                return;
            _dictionary[key] = value;
            Notify(OnElementChange, _onChangeItemArgs, key, value);
            _onChangeItemHandlers?.GetValueOrDefault(key)?.Invoke(_sender, _onChangeItemArgs);
        }
    }

    public void Add(TKey key, TValue value)
    {
        // Throws on a key that is already present, before any event, so listeners hear only of
        // real additions.
        _dictionary.Add(key, value);
        Notify(OnAddItem, _onAddItemArgs, key, value);
        _onAddItemHandlers?.GetValueOrDefault(key)?.Invoke(_sender, _onAddItemArgs);
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    /// <summary>Adds the pairs with one range event; per-key subscribers are not notified.</summary>
    public void AddRange(IDictionary<TKey, TValue> items)
    {
        // A key that is already present throws here: the pairs before it stay in, and the range
        // event is not raised.
        foreach (var (key, value) in items)
            _dictionary.Add(key, value);
        // Listeners get the caller's own object, not a copy.
        _onAddRangeArgs.Value = items;
        OnAddRange.Dispatch(_sender, _onAddRangeArgs);
    }

    public bool Remove(TKey key)
    {
        if (!_dictionary.Remove(key, out var value))
            return false;
        Notify(OnRemoveItem, _onRemoveArgs, key, value);
        _onRemoveItemHandlers?.GetValueOrDefault(key)?.Invoke(_sender, _onRemoveArgs);
        return true;
    }

    /// <summary>Looks up by key; the value is ignored.</summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public void Clear()
    {
        // The copy must be made before clearing, or listeners would see an empty dictionary. The
        // event is raised even if nothing was stored. Deferred changes and subscriptions are left
        // as they are.
        _onClearArgs.Value = new Dictionary<TKey, TValue>(_dictionary);
        _dictionary.Clear();
        OnClear.Dispatch(_sender, _onClearArgs);
    }

    public bool ContainsKey(TKey key) => _dictionary.ContainsKey(key);

    /// <summary>Looks up by key; the value is ignored.</summary>
    public bool Contains(KeyValuePair<TKey, TValue> item) => ContainsKey(item.Key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => _dictionary.TryGetValue(key, out value);

    /// <summary>
    /// A missing key gives the default of the value type, such as 0 for int, which looks the same
    /// as a stored 0; use TryGetValue to tell them apart.
    /// </summary>
    public TValue? GetSafe(TKey key) => _dictionary.GetValueOrDefault(key);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)_dictionary).CopyTo(array, arrayIndex);

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => _dictionary.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Adds the pair at the next <see cref="Apply"/>.</summary>
    public void AddLate(TKey key, TValue value) => _lateAdditions.Add(key, value);

    /// <summary>Removes the key at the next <see cref="Apply"/>, after all additions.</summary>
    public void RemoveLate(TKey key) => _lateRemovals.Enqueue(key);

    /// <summary>Applies the deferred changes. Changes deferred by handlers meanwhile wait for the next call.</summary>
    public void Apply()
    {
        // Each entry is dequeued first, so a failing one is reported once and does not block the rest.
        for (var left = _lateAdditions.Count; left > 0; left--)
        {
            var (key, value) = _lateAdditions.GetAt(0);
            _lateAdditions.RemoveAt(0);
            Add(key, value);
        }
        // This count is read after the additions have run, so a removal deferred by an add handler
        // is still done in this call, while one deferred by a remove handler waits. A new key
        // deferred for both is added and then removed, with both events.
        for (var left = _lateRemovals.Count; left > 0; left--)
            Remove(_lateRemovals.Dequeue());
    }

    public void SubscribeOnAddItem(TKey key, ItemEventHandler handler) => Subscribe(ref _onAddItemHandlers, key, handler);

    public void SubscribeOnRemoveItem(TKey key, ItemEventHandler handler) => Subscribe(ref _onRemoveItemHandlers, key, handler);

    public void SubscribeOnChangeItem(TKey key, ItemEventHandler handler) => Subscribe(ref _onChangeItemHandlers, key, handler);

    public void UnsubscribeOnAddItem(TKey key, ItemEventHandler handler) => Unsubscribe(_onAddItemHandlers, key, handler);

    public void UnsubscribeOnRemoveItem(TKey key, ItemEventHandler handler) => Unsubscribe(_onRemoveItemHandlers, key, handler);

    public void UnsubscribeOnChangeItem(TKey key, ItemEventHandler handler) => Unsubscribe(_onChangeItemHandlers, key, handler);

    /// <summary>A handler is called once for a key, however often it subscribes.</summary>
    static void Subscribe(ref Dictionary<TKey, ItemEventHandler>? handlers, TKey key, ItemEventHandler handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        handlers ??= [];
        var others = handlers.GetValueOrDefault(key);
        // Delegates are equal when target and method are equal, so a second delegate made from the
        // same method of the same object is recognised.
        if (others is null || !others.GetInvocationList().Contains(handler))
            handlers[key] = others + handler;
    }

    static void Unsubscribe(Dictionary<TKey, ItemEventHandler>? handlers, TKey key, ItemEventHandler handler)
    {
        if (handlers is null || !handlers.TryGetValue(key, out var all))
            return;
        // Subtracting the last handler gives null, and the entry is dropped; subtracting one that
        // was never subscribed leaves the rest as they were.
        if (all - handler is { } others)
            handlers[key] = others;
        else
            handlers.Remove(key);
    }

    void Notify(IGameEvent<GenericPairEventArgs<TKey, TValue>> changed, GenericPairEventArgs<TKey, TValue> args, TKey key, TValue value)
    {
        args.SetContent(key, value);
        changed.Dispatch(_sender, args);
    }
}
