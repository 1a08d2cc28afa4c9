using Client;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Pins a row of a layout element to the side that faces the middle of the screen, so that it opens away from its neighbours.</summary>
sealed class GrowsOutwards : Component
{
    GuiViewLayoutElement _element = null!;

    protected override void Woken() => _element = Object.GetAbove<GuiViewLayoutElement>()!;

    protected override void Frame() =>
        this.At(_element.CurrentOrientation == ElementsOrientation.Right ? Alignment.MiddleLeft : Alignment.MiddleRight);
}
