namespace EngineCore.GuiSystem;

/// <summary>The view of a list element, and of any screen that holds lists.</summary>
public class GuiViewElem : GuiComponentedView
{
    protected override void CustomInit()
    {
        // A list that has elements already makes their views as soon as it is bound.
        foreach (var component in ComponentContainer.Object.Components)
            if (component is GuiViewComponentElems list)
                list.SelfView = this;
        base.CustomInit();
    }
}
