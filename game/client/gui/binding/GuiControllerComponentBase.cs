/*
 * Pairs a controller component with the model component it owns; GuiControllersComponentContainer
 * calls Init at registration, before it publishes ModelBase, and Uninit when it is released
 * itself.
 */
namespace EngineCore.GuiSystem;

/// <summary>The controller side of one keyed model component.</summary>
public interface IGuiControllerComponent
{
    ModelComponentBase ModelBase { get; }

    void Init();

    void Uninit();
}

public abstract class GuiControllerComponentBase<TModelComponent> : IGuiControllerComponent
    where TModelComponent : ModelComponentBase, new()
{
    /// <summary>
    /// Made with the component and never replaced, so a view bound to it stays connected.
    /// </summary>
    public TModelComponent Model { get; } = new();

    public ModelComponentBase ModelBase => Model;

    public void Init() => CustomInit();

    public void Uninit() => CustomUninit();

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}
