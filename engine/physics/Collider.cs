using System.Numerics;

namespace Engine;

/// <summary>A shape that queries, movers and bodies meet while it runs. It stands where its object stands, at the object's scale.</summary>
public abstract class Collider : Component
{
    bool _isListening;
    PhysicsSpace? _space;

    private protected Collider() { }

    /// <summary>True for a trigger, which blocks nothing and only reports overlaps (see <see cref="ITriggerListener"/>).</summary>
    public bool IsTrigger
    {
        get;
        set
        {
            if (field == value)
                return;
            var isThere = OwningLayer is not null;
            if (isThere)
                _space!.Remove(this);
            field = value;
            if (isThere)
                _space!.Add(this);
        }
    }

    /// <summary>Share of the speed that a body keeps when it bounces off, 0 to 1.</summary>
    public float Bounce { get; set; }

    /// <summary>The friction coefficient: 0 is ice, 1 is rubber.</summary>
    public float Friction { get; set; } = 0.5f;

    /// <summary>The object of the rigid body that this belongs to, or else its own.</summary>
    public SceneObject Owner => Body?.Object ?? Object;

    internal RigidBody? Body => Object.GetAbove<RigidBody>();

    /// <summary>The collider layer that holds it, or null while it is inactive.</summary>
    internal ColliderLayer? OwningLayer { get; set; }

    /// <summary>The collider's index in its owning layer.</summary>
    internal int Slot { get; set; }

    /// <summary>True from a change of transform or shape until the next query.</summary>
    internal bool IsStale { get; private set; } = true;

    /// <summary>The collider's unique id within its physics space.</summary>
    internal int Number { get; set; }

    internal Bounds Bounds { get; private protected set; }

    /// <summary>Casts a ray against this collider alone, whatever stands between and whether or not it is enabled.</summary>
    public bool CastRay(Vector3 from, Vector3 direction, float length, out RayHit hit)
    {
        CatchUp();
        var unit = Vectors.Normalize(direction);
        var distance = unit == Vector3.Zero ? float.PositiveInfinity : Cast(from, unit, length);
        var isHit = distance <= length;
        hit = isHit ? new RayHit(this, from + unit * distance, distance) : default;
        return isHit;
    }

    /// <summary>The collider's nearest point to a point of the world, which is that point itself if it is inside.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        CatchUp();
        return Closest(point);
    }

    /// <summary>Brings shape and bounds in line with where the object stands now.</summary>
    internal void CatchUp()
    {
        if (!IsStale && _isListening)
            return;
        IsStale = false;
        Place();
    }

    /// <summary>Works out shape and bounds in the world.</summary>
    private protected abstract void Place();

    /// <summary>Metres along a ray of unit direction to where it enters; infinity if it does not.</summary>
    internal abstract float Cast(Vector3 from, Vector3 unit, float length);

    /// <summary>True if a segment comes as near as the radius.</summary>
    internal abstract bool Touches(Vector3 p, Vector3 q, float radius);

    /// <summary>Adds the convex pieces that reach into a region.</summary>
    internal abstract void Collect(in Bounds region, List<Obstacle> into);

    /// <summary>The pieces whose convex hull is the collider; none for a mesh that is not convex.</summary>
    internal abstract Obstacle[] Hull();

    private protected abstract Vector3 Closest(Vector3 point);

    /// <summary>The shape, or where it stands, has changed.</summary>
    private protected void Changed()
    {
        if (IsStale)
            return;
        IsStale = true;
        OwningLayer?.Moved(this);
    }

    /// <summary>Marks the shape as changed; the argument lets property setters be expressions.</summary>
    private protected void Changed<T>(T _) => Changed();

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        if (!_isListening)
        {
            _isListening = true;
            IsStale = true;
            Transform.PlacementChanged += Changed;
        }
        _space = Object.Scene.Physics;
        _space.Add(this);
        Body?.Reshape();
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        _space?.Remove(this);
        Body?.Reshape();
    }

    internal override void LayerChanged() => MoveTo(_space);

    internal override void SceneChanged() => MoveTo(Object.Scene.Physics);

    void MoveTo(PhysicsSpace? space)
    {
        if (OwningLayer is null)
            return;
        _space!.Remove(this);
        _space = space;
        _space!.Add(this);
    }
}
