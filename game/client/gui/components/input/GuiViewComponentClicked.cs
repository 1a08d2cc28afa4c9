/*
 * Forwards clicks on a set of buttons to the model's single event, so a listener cannot tell from
 * the empty arguments which button it was.
 */
namespace EngineCore.GuiSystem;

/// <summary>Tells the controller that one of its buttons was clicked.</summary>
public class GuiViewComponentClicked : GuiViewComponentBase<ModelComponentClicked>
{
    public IReadOnlyList<Button> Buttons { get; set; } = [];

    protected override void CustomInit()
    {
        foreach (var button in Buttons)
            button.Clicked += DispatchEvent;
    }

    protected override void CustomUninit()
    {
        // Without this, a view bound again would dispatch twice for one click.
        foreach (var button in Buttons)
            button.Clicked -= DispatchEvent;
    }

    public virtual void DispatchEvent()
    {
        if (IsBound)
            Model.OnEvent.Dispatch(this, GameEventArgs.Empty);
        else
            World.Host.Console.Error($"{GetType().Name}. ID: '{ID}' model is null. Maybe not inited", Object);
    }
}
