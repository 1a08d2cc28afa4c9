using Client;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Mirrors a row with its layout element, so that it always opens away from the middle of the screen.</summary>
sealed class GrowsOutwards : Component
{
    GuiViewLayoutElement _element = null!;
    ElementsOrientation _orientation;

    protected override void Woken() => _element = Object.GetAbove<GuiViewLayoutElement>()!;

    protected override void Frame()
    {
        if (_orientation == _element.CurrentOrientation)
            return;
        _orientation = _element.CurrentOrientation;
        this.At(_orientation == ElementsOrientation.Right ? Alignment.MiddleLeft : Alignment.MiddleRight);
        foreach (var child in Transform.Children.ToArray())
            child.SetFirst();
    }
}
