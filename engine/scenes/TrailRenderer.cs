namespace Engine;

/// <summary>Shows where its object has just been. Empty whenever it is enabled, and after a jump from out of sight.</summary>
public sealed class TrailRenderer : Renderer
{
    /// <summary>Seconds until a piece of the trail is gone.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>Width in metres at the object.</summary>
    public float StartWidth { get; set; } = 0.1f;

    /// <summary>Width in metres at the far end.</summary>
    public float EndWidth { get; set; }

    /// <summary>Colours from the object to the far end.</summary>
    public Gradient Colors { get; set; } = new(Color.White, Color.White.Fade(0));

    /// <summary>Forgets where the object has been.</summary>
    public void Clear() => throw new NotImplementedException();

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
