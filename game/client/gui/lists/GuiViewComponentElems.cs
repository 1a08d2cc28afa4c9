namespace EngineCore.GuiSystem;

/// <summary>Shows a list: each element as a copy of the template that its model names.</summary>
public abstract class GuiViewComponentElems : GuiViewComponentBase<ModelComponentDictionary>
{
    protected GuiViewComponentElems() => Views = new ElementViews(CreateView, view => SelfView.RemoveInnerView(view));

    /// <summary>The view that owns the element views.</summary>
    public GuiViewElem SelfView { get; set; } = null!;

    public IReadOnlyList<ContentElems> ContentElems { get; set; } = [];

    private protected ElementViews Views { get; }

    protected override void CustomInit() => Views.Follow(Model.Elems, Subscriber);

    protected override void CustomUninit() => Views.RemoveAll();

    /// <summary>Returns the parent for a new element's view.</summary>
    protected abstract EngineObject FindPlace();

    GuiComponentedView CreateView(ModelsComponentContainer element) =>
        SelfView.CreateInnerView(ElementViews.FindTemplate(ContentElems, element, Object), element, FindPlace());
}
