namespace Engine;

/// <summary>How a light shines.</summary>
public enum LightKind
{
    /// <summary>From far away, everywhere along the object's forward direction.</summary>
    Sun,

    /// <summary>From the object in all directions, as far as its range.</summary>
    Point,
}

/// <summary>Lights the surfaces around it, or all of them.</summary>
public sealed class Light : Component
{
    /// <summary>How it shines.</summary>
    public LightKind Kind { get; set; } = LightKind.Point;

    /// <summary>The light's colour.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Its strength; the sun of a clear day is about 1.</summary>
    public float Intensity { get; set; } = 1;

    /// <summary>Metres at which a point light ends.</summary>
    public float Range { get; set; } = 10;

    /// <summary>True if things in its way cast shadows.</summary>
    public bool CastsShadows { get; set; }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Visuals.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Visuals.Remove(this);
}
