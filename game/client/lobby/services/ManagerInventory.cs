namespace Game.Client;

public class ManagerInventory(IDefinitionHolder definitionHolder, IModelPlayerState modelPlayerState)
{
    public NotifierList<ModelItem> Inventory => modelPlayerState.PlayerState.inventory;

    /// <summary>Fails for an id that is not an item's.</summary>
    public Sprite? GetItemIcon(string definitionId) => ((DefinitionItem)definitionHolder[definitionId]).uiSmallSprite?.Value;
}
