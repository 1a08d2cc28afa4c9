namespace EngineCore.GuiSystem;

/// <summary>Creates inner controllers that are released with their owner.</summary>
public interface IFactoryControllers
{
    TController CreateInner<TController, TModel>()
        where TController : GUIControllerBase<TModel>, new()
        where TModel : ViewModelGuiBase, new();

    void RemoveInner(IGuiViewController controller);
}

public interface IElemContainerController : IGuiViewController
{
    GuiControllersComponentContainer ComponentContainer { get; }
}

/// <summary>The controller of a screen, or of an element of a list, that is made of named components.</summary>
public abstract class GuiControllerElem<TModel> : GuiControllerShooterBase<TModel>, IFactoryControllers, IElemContainerController
    where TModel : ModelsComponentContainer, new()
{
    readonly Dictionary<string, IGuiControllerComponent> _requestHandler = [];

    public GuiControllersComponentContainer ComponentContainer { get; private set; } = null!;

    public TController CreateInner<TController, TInnerModel>()
        where TController : GUIControllerBase<TInnerModel>, new()
        where TInnerModel : ViewModelGuiBase, new() => CreateInnerController<TController, TInnerModel>();

    public void RemoveInner(IGuiViewController controller) => RemoveInnerController(controller);

    public void SetBoolComponent(string name, bool value) => Get<GuiControllerComponentBool>(name).Value = value;

    public void SetColorComponent(string name, Color value) => Get<GuiControllerColorComponent>(name).Value = value;

    public void SetImageComponent(string name, Sprite? sprite) => Get<GuiControllerComponentImage>(name).Img = sprite;

    public void SetTextComponent(string name, string? value) => Get<GuiControllerComponentText>(name).Text = value;

    public void SetGradient(string name, Color startColor, Color endColor)
    {
        var gradient = Get<GuiControllerGradientComponent>(name);
        gradient.StartColor = startColor;
        gradient.EndColor = endColor;
    }

    public void SetDispatchComponentClicked(string name) =>
        Get<GuiControllerComponentClicked>(name).OnClicked.Dispatch(this, GameEventArgs.Empty);

    public void SetFloatComponent(string name, float value) => Get<GuiControllerFloatComponent>(name).Value = value;

    public void SetIntComponent(string name, int value) => Get<GuiControllerIntComponent>(name).Value = value;

    public void SetVector2Component(string name, float start, float end) =>
        Get<GuiControllerVector2Component>(name).Value = new Vector2(start, end);

    /// <summary>Animates the counter or bar with this key from its current value to a new one.</summary>
    public void CountTo(string name, float value)
    {
        var way = Get<GuiControllerVector2Component>(name);
        way.Value = new Vector2(way.Value.Y, value);
    }

    /// <summary>Redirects component requests for a key to another component.</summary>
    public void AddRequestRedirect(string sourceRedirectedName, IGuiControllerComponent component) =>
        _requestHandler[sourceRedirectedName] = component;

    public override bool Handle(IComponentRequest request)
    {
        if (base.Handle(request))
            return true;
        if (
            !_requestHandler.TryGetValue(request.ComponentName, out var component)
            && !ComponentContainer.TryGetComponent(request.ComponentName, out component)
        )
            return false;
        request.ProcessRequest(component);
        return true;
    }

    // Runs before CustomInit, so that a screen can register components whether or not it calls the base method.
    protected override void BeforeCustomInit()
    {
        base.BeforeCustomInit();
        ComponentContainer = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _requestHandler.Clear();
    }

    T Get<T>(string name)
        where T : class, IGuiControllerComponent =>
        ComponentContainer.GetComponent<T>(name)
        ?? throw new InvalidCastException($"{GetType().Name}: the component {name} is no {typeof(T).Name}");
}

/// <summary>The usual screen controller, whose whole view model is its <c>ComponentContainer</c>.</summary>
public abstract class GuiControllerElem : GuiControllerElem<ModelsComponentContainer>;

/// <summary>Creates inner controllers on behalf of controller components and releases them with itself.</summary>
public class GuiControllerFactory : GuiControllerShooterBase<ViewModelGuiBase>
{
    public new IProcessAggregator ProcessAggregator => base.ProcessAggregator;
}
