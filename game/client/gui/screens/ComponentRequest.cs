/*
 * Wraps one action on a named GUI component as an object that can be passed to handlers.
 * ProcessRequest casts the component to the kind that the request is written for, lets the
 * subclass act on it in Apply, and records the progress in State. The subclasses raise a click,
 * set a text or set a boolean value.
 */
namespace EngineCore.GuiSystem;

/// <summary>A request to a component of a known kind. A component of another kind is a programming error and throws.</summary>
public abstract class ComponentRequest<TComponent>(string componentName) : IComponentRequest
    where TComponent : IGuiControllerComponent
{
    public RequestState State { get; private set; }
    public string ComponentName { get; set; } = componentName;

    public void ProcessRequest(IGuiControllerComponent component)
    {
        // This resets a request that is used again. If the cast or Apply throws, the state stays
        // here and does not reach Done.
        State = RequestState.FindHandler;
        Apply((TComponent)component);
        State = RequestState.Done;
    }

    protected abstract void Apply(TComponent component);
}

public class ComponentRequestDispatchEvent(string componentName) : ComponentRequest<GuiControllerComponentClicked>(componentName)
{
    protected override void Apply(GuiControllerComponentClicked component) => component.OnClicked.Dispatch(this, GameEventArgs.Empty);
}

public class ComponentRequestSetText(string componentName = "", string text = "")
    : ComponentRequest<GuiControllerComponentText>(componentName)
{
    protected override void Apply(GuiControllerComponentText component) => component.Text = text;
}

/// <summary>
/// Starts without a component name, so SetContent has to be called before the request is sent.
/// </summary>
public class ComponentRequestSetBool() : ComponentRequest<GuiControllerComponentBool>("")
{
    public bool Value { get; set; }

    /// <summary>
    /// Changes and returns this same instance, so one request can be reused; a second call
    /// overwrites the name and value of the first.
    /// </summary>
    public ComponentRequestSetBool SetContent(string componentName, bool value)
    {
        ComponentName = componentName;
        Value = value;
        return this;
    }

    protected override void Apply(GuiControllerComponentBool component) => component.Value = Value;
}
