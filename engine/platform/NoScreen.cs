namespace Engine;

/// <summary>A window that nobody sees: it has a size, so layout and projections work.</summary>
public sealed class NoScreen : IScreen
{
    /// <inheritdoc/>
    public System.Numerics.Vector2 Size { get; set; } = new(1280, 720);

    /// <inheritdoc/>
    public void Draw(World world) { }
}
