namespace EngineCore.GuiSystem;

/// <summary>One view of the same kind for each model of a dictionary.</summary>
public class GuiViewComponentContainingInnerView : GuiViewComponentBase<ModelComponentDictionaryComponentsContainer>
{
    readonly ElementViews _views;
    ViewDescription _viewDescription = null!;

    public GuiViewComponentContainingInnerView() =>
        _views = new ElementViews(
            model => ViewFactory.CreateInnerView<GuiComponentedView, ModelsComponentContainer>(_viewDescription, model, Pivot ?? Object),
            view => ViewFactory.RemoveInnerView(view)
        );

    public ViewFactoryForComponents ViewFactory { get; set; } = null!;

    public string ViewName { get; set; } = "";

    /// <summary>The parent of the views; null for the component's own object.</summary>
    public SceneObject? Pivot { get; set; }

    protected override void CustomInit()
    {
        _viewDescription = new ViewDescription(ViewName);
        _views.Follow(Model.Model, Subscriber);
    }

    protected override void CustomUninit() => _views.RemoveAll();
}
