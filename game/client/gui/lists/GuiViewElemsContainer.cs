/*
 * Shows the keyed list of its view model by letting ElementViews keep one inner view per element
 * below Container. The views are arranged after additions and whenever a new order is assigned,
 * and are removed when the view ends.
 */
namespace EngineCore.GuiSystem;

/// <summary>The view of a screen that is a list and nothing else.</summary>
public class GuiViewElemsContainer : GuiViewShooterBase<GuiModelElemsContainer>
{
    readonly ElementViews _elems;

    public GuiViewElemsContainer()
    {
        // The delegates only run once elements arrive, so Container and ViewList can be set after
        // construction but must be there before initialisation.
        _elems = new ElementViews(CreateView, view => RemoveInnerView(view));
        _elems.OnAdd += Arrange;
    }

    public SceneObject Container { get; set; } = null!;

    public IReadOnlyList<ContentElems> ViewList { get; set; } = [];

    protected override void CustomInit()
    {
        base.CustomInit();
        // This call already creates and arranges the views of existing elements; the listener
        // below covers later changes of the order.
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
