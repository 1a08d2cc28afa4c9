using Core.EventSystem;
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Lets the components of one template speak to each other.</summary>
public class ComponentEventMediator : Component
{
    public GameEvent<GameEventArgs> OnEvent { get; } = new();
}

/// <summary>Tells the controller what another component of the template said.</summary>
public class GuiViewComponentClickOverrideWithMediator : GuiViewComponentBase<ModelComponentClicked>
{
    public ComponentEventMediator EventMediator { get; set; } = null!;

    protected override void CustomInit() => Listen(EventMediator.OnEvent, (_, args) => Model.OnEvent.Dispatch(this, args));
}
