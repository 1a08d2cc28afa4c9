namespace EngineCore.GuiSystem;

/// <summary>Relays events between the components of one template.</summary>
public class ComponentEventMediator : Component
{
    public GameEvent<GameEventArgs> OnEvent { get; } = new();
}

/// <summary>Raises the model's click when the mediator's event fires.</summary>
public class GuiViewComponentClickOverrideWithMediator : GuiViewComponentBase<ModelComponentClicked>
{
    public ComponentEventMediator EventMediator { get; set; } = null!;

    protected override void CustomInit() => Listen(EventMediator.OnEvent, (_, args) => Model.OnEvent.Dispatch(this, args));
}
