namespace Engine;

/// <summary>The broad phase of one layer. Moved colliders are updated lazily, at the next query.</summary>
sealed class ColliderLayer
{
    const int MaxRefits = 60;

    readonly List<Collider> _colliders = [];
    readonly List<Collider> _moved = [];
    readonly BoundsTree _tree = new();
    Bounds[] _boxes = [];
    bool _isOutdated;
    int _refits;

    public Collider this[int index] => _colliders[index];

    public void Add(Collider collider)
    {
        collider.OwningLayer = this;
        collider.Slot = _colliders.Count;
        _colliders.Add(collider);
        _isOutdated = true;
    }

    public void Remove(Collider collider)
    {
        var last = _colliders[^1];
        _colliders[last.Slot = collider.Slot] = last;
        _colliders.RemoveAt(_colliders.Count - 1);
        collider.OwningLayer = null;
        // The rebuild needs no list, and on a layer that nobody queries it would keep destroyed objects alive.
        _moved.Clear();
        _isOutdated = true;
    }

    public void Moved(Collider collider)
    {
        // Bounds the list on a layer that is never queried.
        if (_moved.Count >= _colliders.Count)
            _isOutdated = true;
        if (!_isOutdated)
            _moved.Add(collider);
    }

    /// <summary>The tree over all colliders as they stand now; its items are their indices here.</summary>
    public BoundsTree Tree
    {
        get
        {
            // Things that wander far apart make a refitted tree slow.
            if (_isOutdated || _refits > MaxRefits)
                Rebuild();
            else if (_moved.Count > 0)
                Refit();
            return _tree;
        }
    }

    void Rebuild()
    {
        if (_boxes.Length < _colliders.Count)
            _boxes = new Bounds[_colliders.Count * 2];
        for (var i = 0; i < _colliders.Count; i++)
            Update(_colliders[i]);
        _tree.Build(_boxes.AsSpan(0, _colliders.Count));
        _moved.Clear();
        _isOutdated = false;
        _refits = 0;
    }

    void Refit()
    {
        foreach (var collider in _moved)
            Update(collider);
        _tree.Refit(_boxes.AsSpan(0, _colliders.Count));
        _moved.Clear();
        _refits++;
    }

    void Update(Collider collider)
    {
        collider.CatchUp();
        _boxes[collider.Slot] = collider.Bounds;
    }
}
