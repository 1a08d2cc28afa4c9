namespace EngineCore.GuiSystem;

public interface IViewComponentElems
{
    IEnumerable<ModelsComponentContainer> GetElemsModel();
}

/// <summary>Elements in a row, a column or a grid, in the order that the controller gives.</summary>
public class GuiViewComponentDictionaryElems : GuiViewComponentElems, IViewComponentElems
{
    public GuiViewComponentDictionaryElems() => Views.OnAdd += Arrange;

    public SceneObject Container { get; set; } = null!;

    public IEnumerable<ModelsComponentContainer> GetElemsModel() => Model.Elems.Values;

    /// <summary>The model and view of each element, in display order.</summary>
    public IEnumerable<(ModelsComponentContainer Model, GuiComponentedView View)> GetElems() =>
        Views
            .Views.OrderBy(static element => element.Value.Transform.SiblingIndex)
            .Select(element => (Model.Elems[element.Key], element.Value));

    protected override void CustomInit()
    {
        base.CustomInit();
        Listen(Model.ElemsOrder.OnValueChanged, (_, _) => Arrange());
    }

    protected override EngineObject FindPlace() => Container;

    void Arrange() => Views.Arrange(Model.ElemsOrder.Value);
}
