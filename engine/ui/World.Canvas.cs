namespace Engine;

public sealed partial class World
{
    /// <summary>What the canvases show now.</summary>
    public CanvasPicture CanvasPicture => field ??= new(this);

    /// <summary>The mouse and the fingers on the canvases.</summary>
    public Pointers Pointers => field ??= new(this);

    internal Arranging Arranging { get; } = new();

    partial void LayOut()
    {
        CanvasPicture.Cover();
        Arranging.Settle();
    }
}
