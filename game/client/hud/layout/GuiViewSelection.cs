namespace EngineCore.GuiSystem;

/// <summary>A frame that snaps onto a rectangle.</summary>
public class GuiViewSelection : Component
{
    public void UpdateRect(Rectangle source)
    {
        var frame = this.Rectangle;
        if (frame.Parent != source)
            frame.SetParent(source);
        frame.LocalScale = Vector3.One;
        frame.Stretch();
    }
}
