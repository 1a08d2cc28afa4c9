using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>The view of a list element, and of any screen that holds lists.</summary>
public class GuiViewElem : GuiComponentedView
{
    protected override void CustomInit()
    {
        // A list that has elements already makes their views as soon as it is bound.
        foreach (var component in ComponentContainer.Object.Components)
            if (component is GuiViewComponentElems list)
                list.SelfView = this;
        base.CustomInit();
    }
}

public interface IViewComponentElems
{
    IEnumerable<ModelsComponentContainer> GetElemsModel();
}

/// <summary>Shows a list: each element as a copy of the template that its model names.</summary>
public abstract class GuiViewComponentElems : GuiViewComponentBase<ModelComponentDictionary>
{
    protected GuiViewComponentElems() => Views = new ElementViews(CreateView, view => SelfView.RemoveInnerView(view));

    /// <summary>The view that the elements stand in.</summary>
    public GuiViewElem SelfView { get; set; } = null!;

    public IReadOnlyList<ContentElems> ContentElems { get; set; } = [];

    private protected ElementViews Views { get; }

    protected override void CustomInit() => Views.Follow(Model.Elems, Subscriber);

    protected override void CustomUninit() => Views.RemoveAll();

    /// <summary>Where the view of a new element goes.</summary>
    protected abstract EngineObject FindPlace();

    GuiComponentedView CreateView(ModelsComponentContainer element) =>
        SelfView.CreateInnerView(ElementViews.FindTemplate(ContentElems, element, Object), element, FindPlace());
}

/// <summary>Elements in a row, a column or a grid, in the order that the controller gives.</summary>
public class GuiViewComponentDictionaryElems : GuiViewComponentElems, IViewComponentElems
{
    public GuiViewComponentDictionaryElems() => Views.OnAdd += Arrange;

    public SceneObject Container { get; set; } = null!;

    public IEnumerable<ModelsComponentContainer> GetElemsModel() => Model.Elems.Values;

    /// <summary>The model and the view of each element, as they stand on the screen.</summary>
    public IEnumerable<(ModelsComponentContainer Model, GuiComponentedView View)> GetElems() =>
        Views.Views.OrderBy(static element => element.Value.Transform.SiblingIndex).Select(element => (Model.Elems[element.Key], element.Value));

    protected override void CustomInit()
    {
        base.CustomInit();
        Listen(Model.ElemsOrder.OnValueChanged, (_, _) => Arrange());
    }

    protected override EngineObject FindPlace() => Container;

    void Arrange() => Views.Arrange(Model.ElemsOrder.Value);
}

/// <summary>Elements on fixed places, the first free one first.</summary>
public class GuiViewComponentDictionaryPivotElems : GuiViewComponentElems
{
    public IReadOnlyList<SceneObject> Pivots { get; set; } = [];

    protected override EngineObject FindPlace() =>
        Pivots.FirstOrDefault(pivot => Views.Views.Values.All(view => view.Transform.Parent != pivot.Transform))
            ?? throw new ArgumentException($"Can't add elem in container:{Object.Name}. No free pivots! ");
}

/// <summary>In a grid of two rows, tells the elements of the first half to stand a little to the right.</summary>
public class GuiViewComponentDictionaryTwoLinesGridElemShifter : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public GuiViewComponentDictionaryElems List { get; set; } = null!;

    protected override void CustomInit() => Listen(Model.OnEvent, (_, _) =>
    {
        var elements = List.GetElems().ToArray();
        for (var i = 0; i < elements.Length; i++)
            if (elements[i].Model.ComponentsModels.GetSafe("leftPadding") is ModelComponentBool padding)
                padding.Value.Value = i < elements.Length / 2;
    });
}

/// <summary>One view of the same kind for each model of a dictionary.</summary>
public class GuiViewComponentContainingInnerView : GuiViewComponentBase<ModelComponentDictionaryComponentsContainer>
{
    readonly ElementViews _views;
    ViewDescription _viewDescription = null!;

    public GuiViewComponentContainingInnerView() => _views = new ElementViews(
        model => ViewFactory.CreateInnerView<GuiComponentedView, ModelsComponentContainer>(_viewDescription, model, Pivot ?? Object),
        view => ViewFactory.RemoveInnerView(view));

    public ViewFactoryForComponents ViewFactory { get; set; } = null!;

    public string ViewName { get; set; } = "";

    /// <summary>Where the views stand; without one, below the component's own object.</summary>
    public SceneObject? Pivot { get; set; }

    protected override void CustomInit()
    {
        _viewDescription = new ViewDescription(ViewName);
        _views.Follow(Model.Model, Subscriber);
    }

    protected override void CustomUninit() => _views.RemoveAll();
}

/// <summary>Lets a list element adopt a view that stands in its template, with a model that the controller holds.</summary>
public class GuiComponentViewAdder : GuiViewComponentBase<GuiModelComponentContainerHolder>
{
    public GuiComponentedView Target { get; set; } = null!;

    public GuiViewElem Container { get; set; } = null!;

    protected override void CustomInit() => Container.AddInnerView(Target, Model.TargetModel!);

    protected override void CustomUninit()
    {
        if (Target.IsInited)
            Container.RemoveInnerView(Target);
    }
}

/// <summary>The view of a screen that is a list and nothing else.</summary>
public class GuiViewElemsContainer : GuiViewShooterBase<GuiModelElemsContainer>
{
    readonly ElementViews _elems;

    public GuiViewElemsContainer()
    {
        _elems = new ElementViews(CreateView, view => RemoveInnerView(view));
        _elems.OnAdd += Arrange;
    }

    public SceneObject Container { get; set; } = null!;

    public IReadOnlyList<ContentElems> ViewList { get; set; } = [];

    protected override void CustomInit()
    {
        base.CustomInit();
        _elems.Follow(ViewModel.Elems, SubscribeAggregator);
        SubscribeAggregator.ListenEvent(ViewModel.ElemsOrder.OnValueChanged, (_, _) => Arrange());
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _elems.RemoveAll();
    }

    void Arrange() => _elems.Arrange(ViewModel.ElemsOrder.Value);

    GuiComponentedView CreateView(ModelsComponentContainer element) =>
        CreateInnerView(ElementViews.FindTemplate(ViewList, element, Object), element, Container);
}
