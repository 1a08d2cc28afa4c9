/*
 * SetItem binds the widget to one item: its count is followed as text, purchase clicks leave as an
 * intent, and the pictures come from its definition.
 */
namespace Client;

/// <summary>One item's icon and its amount, which follows the player's state.</summary>
public class GuiControllerItemSmall : GuiControllerShooterBase<GuiModelItemWidget>
{
    /// <summary>Carries the item's definition id.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentPurchase { get; } = new();

    public void SetItem(ModelItem item)
    {
        // Without this, a previous item's count would go on overwriting the new one's.
        SubscribeAggregator.Unsubscribe();
        SubscribeAggregator.ListenEvent(ViewModel.ViewOnPurchaseClick, (_, _) => IntentPurchase.Dispatch(this, new(item.definitionId)));
        SubscribeAggregator.Follow(item.count, count => ViewModel.Count.Value = $"{count}");
        Container.Resolve<IDefinitionHolder>().TryGetTypedDefinition<DefinitionItem>(item.definitionId, out var definition);
        // A missing definition or sprite clears the picture.
        ViewModel.Sprite.Value = definition?.uiSmallSprite?.Value;
        ViewModel.PurchaseSprite.Value = definition?.uiSmallPurchaseSprite?.Value;
    }
}
