/*
 * Requests that find a selection component by its name and then select or mark its element.
 */
namespace Game.Client;

/// <summary>
/// Without the second argument the request deselects, which ends all selections of that screen.
/// </summary>
public class ComponentRequestSelectObject(string componentName, bool setSelected = false)
    : ComponentRequest<GuiControllerComponentContextSelections>(componentName)
{
    protected override void Apply(GuiControllerComponentContextSelections component) => component.SetSelected(setSelected);
}

public class ComponentRequestMarkObject() : ComponentRequest<GuiControllerComponentContextSelections>("")
{
    public bool Value { get; set; }

    /// <summary>Whether to lift the element in front of the fader instead of only marking it.</summary>
    public bool IsHardSelectMode { get; set; }

    /// <summary>
    /// Overwrites all the settings and returns the same object, so one request can be used again.
    /// </summary>
    public ComponentRequestMarkObject SetContent(string componentName, bool value, bool isHardSelectMode)
    {
        ComponentName = componentName;
        Value = value;
        IsHardSelectMode = isHardSelectMode;
        return this;
    }

    protected override void Apply(GuiControllerComponentContextSelections component)
    {
        // Undo an element in the mode in which it was set: a false Value in hard mode ends
        // selections but leaves a mark in place.
        if (IsHardSelectMode)
            component.SetSelected(Value);
        else
            component.SetMarked(Value);
    }
}
