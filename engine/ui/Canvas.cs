namespace Engine;

/// <summary>
/// Covers the window, whatever its size, and shows the elements below its object in hierarchy order, later ones on top. It is
/// always 720 units high.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The canvas' height in units.</summary>
    public const float Height = 720;

    /// <summary>Pixels of one unit.</summary>
    public float ScaleFactor => World.Host.Screen.Size.Y / Height;
}
