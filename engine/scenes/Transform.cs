using System.Numerics;

namespace Engine;

/// <summary>
/// Where an object stands, and what stands below it. What is written reads back at once, here and in every physics query.
/// Left-handed: X right, Y up, Z forward; metres and degrees.
/// </summary>
public class Transform : EngineObject
{
    readonly List<Transform> _children = [];
    SceneObject? _object;
    Vector3 _localPosition;
    Quaternion _localRotation = Quaternion.Identity;
    Vector3 _localScale = Vector3.One;
    Vector3 _position;
    Quaternion _rotation = Quaternion.Identity;
    Vector3 _scale = Vector3.One;
    bool _isStale;

    /// <inheritdoc/>
    public sealed override SceneObject Object => _object!;

    /// <inheritdoc/>
    public sealed override bool IsDestroyed => Object.IsDestroyed;

    /// <summary>The transform above, or null for a root.</summary>
    public Transform? Parent { get; private set; }

    /// <summary>The transforms directly below, in their order.</summary>
    public IReadOnlyList<Transform> Children => _children;

    /// <summary>The topmost transform above this one, or itself.</summary>
    public Transform Root
    {
        get
        {
            var top = this;
            while (top.Parent is not null)
                top = top.Parent;
            return top;
        }
    }

    /// <summary>Place relative to the parent.</summary>
    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            // Not compared: how often a collider is moved decides the order in which rays find it, and so how a seeded match goes on.
            _localPosition = value;
            Moved();
        }
    }

    /// <summary>Rotation relative to the parent.</summary>
    public Quaternion LocalRotation
    {
        get => _localRotation;
        set => Change(ref _localRotation, value);
    }

    /// <summary>Scale relative to the parent.</summary>
    public Vector3 LocalScale
    {
        get => _localScale;
        set => Change(ref _localScale, value);
    }

    /// <summary>Local rotation as pitch, yaw and roll in degrees, read back in 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Rotations.ToEuler(LocalRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }

    /// <summary>Place in the world.</summary>
    public Vector3 Position
    {
        get
        {
            Update();
            return _position;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>Rotation in the world.</summary>
    public Quaternion Rotation
    {
        get
        {
            Update();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * value);
    }

    /// <summary>World rotation as pitch, yaw and roll in degrees, read back in 0 to 360.</summary>
    public Vector3 Euler
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    /// <summary>Scale in the world: the product of the scales up to the root, axis by axis.</summary>
    public Vector3 Scale
    {
        get
        {
            Update();
            return _scale;
        }
    }

    /// <summary>The direction this faces. Setting it turns the object there, upright.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Rotations.Look(value);
    }

    /// <summary>The direction to its right.</summary>
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>The direction above it.</summary>
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Place among its siblings. Setting it moves the object there; an index out of range means the nearer end.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this))
                return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Rearranged();
        }
    }

    List<Transform> Siblings => Parent?._children ?? Object.Scene.RootList;

    /// <summary>Moves this in front of its siblings.</summary>
    public void SetFirst() => SiblingIndex = 0;

    /// <summary>Moves this behind its siblings.</summary>
    public void SetLast() => SiblingIndex = int.MaxValue;

    /// <summary>
    /// Puts this under another parent, or under none; a destroyed parent counts as none. Keeps either its place in the world or its
    /// local placement. A destroyed object keeps its parent.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent is { Object.IsEnding: true })
            parent = null;
        if (parent == Parent || Object.IsEnding)
            return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"{Object.Name} can't be a child of its own descendant {parent!.Object.Name}.");
        var position = Position;
        var rotation = Rotation;
        var scale = Scale;
        Leave();
        Parent = parent;
        Siblings.Add(this);
        Object.SetScene(parent?.Object.Scene ?? Object.Scene);
        Moved();
        Reparented();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : Vectors.Divide(scale, parent.Scale);
        }
        Object.SetActiveInScene(parent?.Object.IsActiveInScene ?? true);
        if (Object.IsAwake)
            // It may have been reparented just before its old parents would have enabled it.
            Object.RefreshBranch();
        else if (parent?.Object.IsAwake ?? Object.Scene.IsLive)
            Object.Wake();
        parent?.Rearranged();
    }

    /// <summary>A point of this object's space in the world.</summary>
    public Vector3 ToWorld(Vector3 local)
    {
        Update();
        return _position + Vector3.Transform(local * _scale, _rotation);
    }

    /// <summary>The matrix that takes points of this object's space to the world.</summary>
    internal Matrix4x4 ToMatrix()
    {
        Update();
        var matrix = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
        matrix.Translation = _position;
        return matrix;
    }

    /// <summary>A point of the world in this object's space.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        Update();
        return Vectors.Divide(Vector3.Transform(world - _position, Quaternion.Conjugate(_rotation)), _scale);
    }

    /// <summary>Faces a point, upright.</summary>
    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>Turns by some degrees about an axis of its own.</summary>
    public void Turn(Vector3 ownAxis, float degrees) =>
        LocalRotation = Quaternion.Normalize(
            LocalRotation * Quaternion.CreateFromAxisAngle(Vectors.Normalize(ownAxis), float.DegreesToRadians(degrees))
        );

    /// <summary>Sets place and rotation in the world in one go.</summary>
    public void Set(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <summary>Sets the whole local placement in one go.</summary>
    internal void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        LocalPosition = position;
        _localRotation = rotation;
        _localScale = scale;
        Moved();
    }

    /// <summary>The first direct child of a name, or one below it by a path with "/"; null if there is none.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at._children.Find(child => child.Object.Name == name);
            if (at is null)
                return null;
        }
        return at;
    }

    /// <summary>Called when the world placement may have changed; not again until somebody has read the placement.</summary>
    internal Action? PlacementChanged { get; set; }

    internal void Place(SceneObject onto) => _object = onto;

    internal void Enter(Transform? parent)
    {
        Parent = parent;
        Siblings.Add(this);
        _isStale = true;
        parent?.Rearranged();
    }

    /// <summary>Hands object, parent, children and local placement over to another transform.</summary>
    internal void ReplaceWith(Transform next)
    {
        next.Place(Object);
        next.Parent = Parent;
        Siblings[Siblings.IndexOf(this)] = next;
        next._children.AddRange(_children);
        foreach (var child in _children)
            child.Parent = next;
        _children.Clear();
        next.PlacementChanged = PlacementChanged;
        next._isStale = false;
        next.CopyPlacement(this);
        Object.Transform = next;
    }

    /// <summary>Takes this out of its parent's children. It still knows its parent, so that it stands where it stood.</summary>
    internal void Leave()
    {
        Siblings.Remove(this);
        Parent?.Rearranged();
    }

    /// <summary>A new transform of the same kind, for a copy.</summary>
    internal virtual Transform NewEmpty() => new();

    /// <summary>A transform for a new object below this one.</summary>
    internal virtual Transform NewChild() => new();

    /// <summary>Takes over the local placement of another transform of the same kind.</summary>
    internal virtual void CopyPlacement(Transform from)
    {
        _localPosition = from._localPosition;
        _localRotation = from._localRotation;
        _localScale = from._localScale;
        Moved();
    }

    /// <summary>Children came, went, changed places or were switched on or off.</summary>
    internal virtual void Rearranged() { }

    /// <summary>This stands under another parent.</summary>
    private protected virtual void Reparented() { }

    /// <summary>The local placement has changed: all that is derived from it is stale, here and below.</summary>
    private protected void Moved()
    {
        if (_isStale)
            return;
        _isStale = true;
        PlacementChanged?.Invoke();
        foreach (var child in _children)
            child.Moved();
    }

    /// <summary>Whoever sets a rotation or scale in each frame, to the same value, moves nothing.</summary>
    void Change<T>(ref T part, T value)
        where T : IEquatable<T>
    {
        if (part.Equals(value))
            return;
        part = value;
        Moved();
    }

    // Invariant: an up-to-date transform has up-to-date ancestors, so a stale one has only stale descendants.
    void Update()
    {
        if (!_isStale)
            return;
        if (Parent is null)
        {
            _position = LocalPosition;
            _rotation = _localRotation;
            _scale = _localScale;
        }
        else
        {
            Parent.Update();
            _position = Parent.ToWorld(LocalPosition);
            _rotation = Quaternion.Normalize(Parent._rotation * _localRotation);
            _scale = Parent._scale * _localScale;
        }
        _isStale = false;
    }

    /// <summary>The object's name, for logs and debuggers.</summary>
    public override string ToString() => Object.Name;
}
