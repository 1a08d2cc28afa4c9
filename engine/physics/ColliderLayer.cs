namespace Engine;

/// <summary>The colliders of one layer, found by where they are. What moved since is put in its place when somebody asks.</summary>
sealed class ColliderLayer
{
    const int MostRefits = 60;

    readonly List<Collider> _colliders = [];
    readonly List<Collider> _stale = [];
    readonly BoundsTree _tree = new();
    Bounds[] _boxes = [];
    bool _hasChanged;
    int _refits;

    public Collider this[int index] => _colliders[index];

    public void Add(Collider collider)
    {
        collider.Shelf = this;
        collider.Slot = _colliders.Count;
        _colliders.Add(collider);
        _hasChanged = true;
        if (collider.IsStale)
            _stale.Add(collider);
    }

    public void Remove(Collider collider)
    {
        var last = _colliders[^1];
        _colliders[last.Slot = collider.Slot] = last;
        _colliders.RemoveAt(_colliders.Count - 1);
        _hasChanged = true;
        if (collider.IsStale)
            _stale.Remove(collider);
        collider.Shelf = null;
    }

    public void Moved(Collider collider) => _stale.Add(collider);

    /// <summary>The tree over all colliders as they stand now; its items are their indices here.</summary>
    public BoundsTree Tree
    {
        get
        {
            if (_hasChanged || _stale.Count > 0)
                CatchUp();
            return _tree;
        }
    }

    void CatchUp()
    {
        foreach (var collider in _stale)
            collider.CatchUp();
        if (_hasChanged)
        {
            if (_boxes.Length < _colliders.Count)
                _boxes = new Bounds[Math.Max(_colliders.Count, _boxes.Length * 2)];
            for (var i = 0; i < _colliders.Count; i++)
                _boxes[i] = _colliders[i].Bounds;
        }
        else
        {
            foreach (var collider in _stale)
                _boxes[collider.Slot] = collider.Bounds;
        }
        _stale.Clear();

        var boxes = _boxes.AsSpan(0, _colliders.Count);
        if (_hasChanged || ++_refits > MostRefits)
        {
            _tree.Build(boxes);
            _refits = 0;
        }
        else
        {
            _tree.Refit(boxes);
        }
        _hasChanged = false;
    }
}
