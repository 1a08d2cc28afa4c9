using Client;

namespace EngineCore.GuiSystem;

/// <summary>Pins a row to the other side of its layout element in the left-handed layout, so that guns and grenades always grow away from each other.</summary>
sealed class MirroredRow : Component
{
    GuiViewLayoutElement _element = null!;
    ElementsOrientation _orientation;

    public bool ReversesChildren { get; set; }

    protected override void Woken() => _element = Object.GetAbove<GuiViewLayoutElement>()!;

    protected override void Frame()
    {
        if (_orientation == _element.CurrentOrientation)
            return;
        _orientation = _element.CurrentOrientation;
        this.At(this.Rectangle.Pivot.X > 0 ? Alignment.MiddleLeft : Alignment.MiddleRight);
        if (!ReversesChildren)
            return;
        foreach (var child in Transform.Children.ToArray())
            child.SetFirst();
    }
}
