namespace Engine;

/// <summary>An object in a scene: a name, a place, and the components that make it do something.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> _components = [];
    bool _active = true;
    bool _isDestroyed;
    bool _isEnding;
    bool _isWaking;

    internal SceneObject(World world, Scene scene, string name, Transform transform)
    {
        World = world;
        Scene = scene;
        Name = name;
        Id = world.NextId();
        Transform = transform;
        transform.Place(this);
    }

    /// <summary>The world that this object belongs to for good.</summary>
    public World World { get; }

    /// <summary>The scene that holds it.</summary>
    public Scene Scene { get; private set; }

    /// <summary>A number that is never 0 and that no other object of this world ever had.</summary>
    public int Id { get; }

    /// <summary>A name for people and look-ups; several objects may share one.</summary>
    public string Name { get; set; }

    /// <summary>One word that says what kind of thing this is, or empty.</summary>
    public string Tag { get; set; } = "";

    /// <summary>The layer, 0 to 31, of this object alone.</summary>
    public int Layer
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)value, 31u, nameof(Layer));
            if (field == value)
                return;
            field = value;
            foreach (var component in _components)
                component.LayerChanged();
        }
    }

    /// <summary>Where it stands.</summary>
    public Transform Transform { get; internal set; }

    /// <inheritdoc/>
    public override SceneObject Object => this;

    /// <inheritdoc/>
    public override bool IsDestroyed => _isDestroyed;

    /// <summary>The topmost object above this one, or itself.</summary>
    public SceneObject Root => Transform.Root.Object;

    /// <summary>The components in the order in which they were added.</summary>
    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own flag. An inactive branch has no callbacks, colliders, picture or pointer events; its components can still be called.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;
            _active = value;
            var above = Transform.Parent?.Object.IsActiveInScene ?? true;
            if (above)
                SetActiveInScene(value);
            Transform.Parent?.Rearranged();
        }
    }

    /// <summary>True if this object and all above it are active.</summary>
    public bool IsActiveInScene { get; private set; } = true;

    internal bool IsAwake { get; private set; }

    /// <summary>True from the beginning of its destruction: it has left the scene for good, though its last hooks may still run.</summary>
    internal bool IsEnding => _isEnding;

    internal Action<SceneObject>? Build { get; set; }

    /// <summary>Adds a component at the end. It can be set up before it wakes.</summary>
    public T Add<T>(Action<T>? setUp = null)
        where T : Component, new()
    {
        var component = new T();
        setUp?.Invoke(component);
        Add(component);
        return component;
    }

    /// <summary>Adds a component of a type known only at run time.</summary>
    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Add(component);
        return component;
    }

    void Add(Component component)
    {
        if (_isEnding)
            throw new InvalidOperationException($"{Name} has been destroyed, so a {component.GetType().Name} can't be added.");
        component.Place(this);
        _components.Add(component);
        if (!IsAwake)
            return;
        component.Wake();
        component.Refresh();
    }

    /// <summary>The first component of a class or interface on this object, or null.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Adds all components of a class or interface on this object to the list, in their order.</summary>
    public void GetAll<T>(List<T> into)
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                into.Add(found);
    }

    /// <summary>The first component of a class or interface here or below, parents first, or null. Inactive branches only count when asked for.</summary>
    public T? GetBelow<T>(bool alsoInactive = false)
        where T : class
    {
        if (!alsoInactive && !IsActiveInScene)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
            if (child.Object.GetBelow<T>(alsoInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Adds all components of a class or interface here and below to the list, parents first. Inactive branches only count when asked for.</summary>
    public void GetAllBelow<T>(List<T> into, bool alsoInactive = false)
        where T : class
    {
        if (!alsoInactive && !IsActiveInScene)
            return;
        GetAll(into);
        foreach (var child in Transform.Children)
            child.Object.GetAllBelow(into, alsoInactive);
    }

    /// <summary>The first component of a class or interface on this object or the nearest one above it, or null.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.Object.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Sets the layer of this object and of all below it, inactive ones too.</summary>
    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children)
            child.Object.SetLayerBelow(layer);
    }

    /// <summary>Adds an empty child.</summary>
    public SceneObject AddChild(string name) => World.Create(name, Transform);

    /// <summary>Adds a child that a function builds. Such a child can be copied on its own.</summary>
    public SceneObject AddChild(string name, Action<SceneObject> build) =>
        World.BuildAndWake(World.CreateUnbuilt(name, Transform, Transform.NewChild()), build);

    /// <summary>Keeps the whole tree that this object belongs to when scenes are replaced.</summary>
    public void Keep() => World.MoveToScene(Root, World.Kept);

    /// <summary>Destroys this object and all below it at once: no search, query or callback meets them again.</summary>
    public void Destroy()
    {
        if (_isEnding)
            return;
        _isEnding = true;
        Transform.Leave();
        End();
    }

    void End()
    {
        _isEnding = true;
        for (var i = Transform.Children.Count - 1; i >= 0; i--)
            if (i < Transform.Children.Count)
                Transform.Children[i].Object.End();
        for (var i = _components.Count - 1; i >= 0; i--)
            if (i < _components.Count)
                _components[i].End();
        _isDestroyed = true;
    }

    internal void Remove(Component component) => _components.Remove(component);

    /// <summary>Wakes the branch, parents first, then lets what is active run.</summary>
    internal void Wake()
    {
        WakeBranch();
        RefreshBranch();
    }

    // Callbacks may add, remove and move what these loops iterate. The loops then restart, and waking twice has no effect.

    void WakeBranch()
    {
        if (IsAwake)
            return;
        IsAwake = _isWaking = true;
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            component.Wake();
            RestartIfMoved(ref i, _components, component);
        }
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i];
            child.Object.WakeBranch();
            // One that left meanwhile is no longer reached from here.
            if (child.Parent != Transform)
                child.Object.RefreshBranch();
            RestartIfMoved(ref i, Transform.Children, child);
        }
        _isWaking = false;
    }

    /// <summary>Lets what is active in a branch run, unless it is still waking: then whoever wakes it does so next.</summary>
    internal void RefreshBranch()
    {
        if (_isWaking)
            return;
        RefreshComponents();
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i];
            child.Object.RefreshBranch();
            RestartIfMoved(ref i, Transform.Children, child);
        }
    }

    void RefreshComponents()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            component.Refresh();
            RestartIfMoved(ref i, _components, component);
        }
    }

    /// <summary>Restarts a loop if the item it has just called is no longer at its index.</summary>
    internal static void RestartIfMoved<T>(ref int place, IReadOnlyList<T> list, T called)
        where T : class
    {
        if (place >= list.Count || list[place] != called)
            place = -1;
    }

    internal void SetActiveInScene(bool above)
    {
        var active = above && _active;
        if (IsActiveInScene == active)
            return;
        IsActiveInScene = active;
        RefreshComponents();
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i];
            child.Object.SetActiveInScene(IsActiveInScene);
            RestartIfMoved(ref i, Transform.Children, child);
        }
    }

    internal void SetScene(Scene scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var component in _components)
            component.SceneChanged();
        foreach (var child in Transform.Children)
            child.Object.SetScene(scene);
    }

    /// <summary>The name, for logs and debuggers.</summary>
    public override string ToString() => Name;
}
