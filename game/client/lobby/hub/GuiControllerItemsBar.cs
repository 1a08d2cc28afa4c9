namespace Client;

/// <summary>A row of items with their amounts.</summary>
public class GuiControllerItemsBar : GuiControllerShooterBase<GuiModelItemsBar>
{
    readonly List<GuiControllerItemSmall> _elements = [];

    /// <summary>Carries the definition id of the item whose purchase button was pressed.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentClick { get; } = new();

    public void SetItems(List<ModelItem> items)
    {
        SubscribeAggregator.Unsubscribe();
        ViewModel.Items.Clear();
        _elements.ForEach(RemoveInnerController);
        _elements.Clear();
        foreach (var item in items)
        {
            var element = CreateInnerController<GuiControllerItemSmall, GuiModelItemWidget>();
            _elements.Add(element);
            SubscribeAggregator.Redispatch(element.IntentPurchase, IntentClick);
            element.SetItem(item);
            ViewModel.Items.Add(element.ViewModel);
        }
    }
}
