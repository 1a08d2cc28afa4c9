namespace Engine;

public sealed partial class World
{
    /// <summary>The current draw batches of all canvases.</summary>
    public CanvasPicture CanvasPicture => field ??= new(this);

    /// <summary>The mouse and the fingers on the canvases.</summary>
    public Pointers Pointers => field ??= new(this);

    internal LayoutQueue LayoutQueue { get; } = new();

    partial void LayOut()
    {
        CanvasPicture.Cover();
        LayoutQueue.Settle();
    }
}
