using System.Numerics;

namespace Engine;

/// <summary>What can be seen of an object. On a server, and wherever nobody draws, it does nothing.</summary>
public abstract class Renderer : Component
{
    Matrix4x4 _matrix;
    bool _isStale = true;

    private protected Renderer() { }

    /// <summary>One material for each part of what is drawn; the last one serves for all parts that have none.</summary>
    public IReadOnlyList<Material> Materials { get; set; } = [];

    /// <summary>The first material. Setting it leaves no other.</summary>
    public Material? Material
    {
        get => Materials.Count > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value];
    }

    /// <summary>True if it casts a shadow.</summary>
    public bool CastsShadow { get; set; } = true;

    /// <summary>A camera that is farther from its bounds than this many metres does not draw it. Its shadow is not affected.</summary>
    public float DrawDistance { get; set; } = float.PositiveInfinity;

    /// <summary>The box in the world that holds all of it.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>True if its bounds are within a camera's view, even if something hides them.</summary>
    public bool IsVisible
    {
        get
        {
            Span<Plane> planes = stackalloc Plane[6];
            foreach (var camera in World.Visuals.Cameras)
            {
                var view = camera.View;
                view.GetPlanes(planes);
                if (IsRunning && (view.Layers & Layers.Of(Object.Layer)) != 0 && DrawList.IsInside(Bounds, planes))
                    return true;
            }
            return false;
        }
    }

    internal int IndexInVisuals { get; set; }

    /// <summary>The local-to-world matrix.</summary>
    internal Matrix4x4 Matrix
    {
        get
        {
            if (_isStale)
            {
                _isStale = false;
                _matrix = Transform.ToMatrix();
                Measure(_matrix);
            }
            return _matrix;
        }
    }

    /// <summary>Marks the cached matrix and bounds as stale.</summary>
    private protected void Invalidate() => _isStale = true;

    /// <summary>Recalculates the values that are cached until the next change.</summary>
    private protected virtual void Measure(in Matrix4x4 matrix) { }

    /// <summary>Adds what a view sees of it.</summary>
    internal abstract void Draw(DrawList list, in View view);

    /// <inheritdoc/>
    protected internal override void Woken() => Transform.PlacementChanged += Invalidate;

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Visuals.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Visuals.Remove(this);
}
