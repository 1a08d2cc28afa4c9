/*
 * Gives controllers typed access to the values and events of one model component each. Properties
 * read and write straight through to the notifier properties of the model that
 * GuiControllerComponentBase creates, so no copy is kept here. Components with one plain value
 * share GuiControllerValueComponent and just pick the model property, while text, gradient, image
 * and texture forward by hand. The click and custom event components expose the model's event
 * instead. A view sees the values once the component is registered under a key in
 * GuiControllersComponentContainer, which publishes its model.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerComponentText : GuiControllerComponentBase<ModelComponentText>
{
    public string? Text
    {
        get => Model.Text.Value;
        set => Model.Text.Value = value;
    }
}

/// <summary>A controller component that exposes a single model value.</summary>
public abstract class GuiControllerValueComponent<TModel, T> : GuiControllerComponentBase<TModel>
    where TModel : ModelComponentBase, new()
{
    public T Value
    {
        get => Property.Value;
        set => Property.Value = value;
    }

    /// <summary>
    /// Value reads and writes whatever this returns, so a subclass must return the notifier held by
    /// its model; a fresh one would take the value without the view seeing it.
    /// </summary>
    protected abstract NotifierProperty<T> Property { get; }
}

public class GuiControllerComponentBool : GuiControllerValueComponent<ModelComponentBool, bool>
{
    protected override NotifierProperty<bool> Property => Model.Value;
}

public class GuiControllerIntComponent : GuiControllerValueComponent<ModelComponentInt, int>
{
    protected override NotifierProperty<int> Property => Model.Value;
}

public class GuiControllerFloatComponent : GuiControllerValueComponent<ModelComponentFloat, float>
{
    protected override NotifierProperty<float> Property => Model.Value;
}

/// <summary>
/// GuiControllerElem.CountTo uses the pair as a way from X to Y: with (0, 25) stored, counting to
/// 40 writes (25, 40).
/// </summary>
public class GuiControllerVector2Component : GuiControllerValueComponent<ModelComponentVector2, Vector2>
{
    protected override NotifierProperty<Vector2> Property => Model.Vector;
}

public class GuiControllerVector3Component : GuiControllerValueComponent<ModelComponentVector3, Vector3>
{
    protected override NotifierProperty<Vector3> Property => Model.Value;
}

public class GuiControllerColorComponent : GuiControllerValueComponent<ModelComponentColor, Color>
{
    protected override NotifierProperty<Color> Property => Model.Value;
}

public class GuiControllerDateComponent : GuiControllerValueComponent<ModelComponentDate, DateTime>
{
    protected override NotifierProperty<DateTime> Property => Model.Value;
}

/// <summary>
/// The two colours are separate properties, so between the two writes the model holds the new start
/// colour with the old end colour.
/// </summary>
public class GuiControllerGradientComponent : GuiControllerComponentBase<ModelComponentGradient>
{
    public Color StartColor
    {
        get => Model.StartColor.Value;
        set => Model.StartColor.Value = value;
    }

    public Color EndColor
    {
        get => Model.EndColor.Value;
        set => Model.EndColor.Value = value;
    }
}

public class GuiControllerComponentImage : GuiControllerComponentBase<ModelComponentImage>
{
    public Sprite? Img
    {
        get => Model.Img.Value;
        set => Model.Img.Value = value;
    }
}

public class GuiControllerComponentTexture : GuiControllerComponentBase<ModelComponentTexture>
{
    public Texture? Img
    {
        get => Model.Img.Value;
        set => Model.Img.Value = value;
    }
}

public class GuiControllerComponentClicked : GuiControllerComponentBase<ModelComponentClicked>
{
    /// <summary>
    /// This is the model's own event, so code can raise it as well as the view, as
    /// GuiControllerElem.SetDispatchComponentClicked does.
    /// </summary>
    public GameEvent<GameEventArgs> OnClicked => Model.OnEvent;
}

/// <summary>Raises an event in the view: a sound, an animation, a new arrangement.</summary>
public class GuiControllerComponentCustomEvent : GuiControllerComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public GameEvent<GameEventArgs> OnEvent => Model.OnEvent;

    public void DoEvent() => OnEvent.Dispatch(this, GameEventArgs.Empty);
}
