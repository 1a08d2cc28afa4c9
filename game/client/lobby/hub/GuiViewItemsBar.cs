/*
 * Keeps one inner view per item model, in the order of adding. Clearing the model's list or ending
 * the view removes them again.
 */
namespace Client;

public class GuiViewItemsBar : GuiViewShooterBase<GuiModelItemsBar>
{
    readonly List<GuiViewItemWidget> _views = [];

    /// <summary>The template of an element, which must hold a <see cref="GuiViewItemWidget"/>.</summary>
    public ViewDescription ElemsTemplate { get; set; } = GUIMap.ViewItemSmall;

    public static GuiViewItemsBar AddTo(SceneObject under)
    {
        var row = under.AddRow(GuiViewTopPanel.ControlHeight, 12);
        row.Get<RowLayout>()!.FitsChildren = true;
        return row.Add<GuiViewItemsBar>();
    }

    protected override void CustomInit()
    {
        // The events report only later changes, so items that the model already holds are added
        // here.
        ViewModel.Items.ForEach(AddElement);
        SubscribeAggregator.ListenEvent(ViewModel.Items.OnAddItem, (_, args) => AddElement(args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.Items.OnClear, (_, _) => RemoveElements());
    }

    protected override void CustomUninit() => RemoveElements();

    void AddElement(GuiModelItemWidget model) =>
        _views.Add(CreateInnerView<GuiViewItemWidget, GuiModelItemWidget>(ElemsTemplate, model, this));

    void RemoveElements()
    {
        // The inner views are removed before the list is cleared, since it holds the references
        // needed for that.
        _views.ForEach(RemoveInnerView);
        _views.Clear();
    }
}
