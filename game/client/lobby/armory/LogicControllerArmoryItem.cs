/*
 * Creates a tile under the item's id and binds it to the player's inventory. Setup has to come
 * before Initialize, because CustomInit needs the id and the view creator. From then on Watch
 * sorts inventory items into the tile's own item, whose count and level are shown, and the
 * resources an upgrade costs, which affect just the upgrade flag.
 */
namespace Game.Client;

/// <summary>Keeps one item tile, in the armory or in a preset slot, up to date with the player's state.</summary>
public class LogicControllerArmoryItem(ManagerMetaV2 managerMetaV2, IModelPlayerState player, IDefinitionHolder definitionHolder)
    : LogicControllerBase
{
    public const string ViewType = "armoryItem";

    IGuiViewCreator _viewCreator = null!;
    GuiControllerArmoryItem _viewController = null!;
    DefinitionItem _definition = null!;
    DefinitionShard? _definitionShard;
    ModelItem? _modelItem;

    /// <summary>The item's definition id.</summary>
    public string Id { get; private set; } = "";
    /// <summary>
    /// Without an inventory item the count is null, and null &gt; 0 is false, so an item never
    /// owned is unavailable.
    /// </summary>
    public bool IsAvailable => _modelItem?.count.Value > 0;
    public GameEvent<GameEventSimpleArg<string>> IntentSelect { get; } = new();

    public void Setup(string id, IGuiViewCreator viewCreator)
    {
        Id = id;
        _viewCreator = viewCreator;
    }

    public void SetSelect(bool isSelected) => _viewController.SetSelected(isSelected);

    public void SetUsedItems(bool isUsed) => _viewController.SetUsed(isUsed);

    public void CheckUpgradeNotification() => _viewController.SetUpgradeFlag(managerMetaV2.IsCanUpgrade(Id));

    protected override void CustomInit()
    {
        _viewController = _viewCreator.AddOrUpdate<GuiControllerArmoryItem>(Id, ViewType)!;
        SubscribeAggregator.ListenEvent(_viewController.IntentSelect, (_, _) => IntentSelect.Dispatch(this, new(Id)));

        _definition = (DefinitionItem)definitionHolder[Id];
        if (_definition is IRareItem rare)
        {
            var style = ((DefinitionGuiViewSettings)definitionHolder[DefinitionConst.guiViewSettings]).GetRareStyle(rare.Rarity);
            _viewController.SetGradient(style.backColor, style.backColor2);
            _viewController.SetBorderColor(style.borderColor);
        }
        _viewController.SetIcon(_definition.uiSmallSprite?.Value);

        // The shard has to be known before the inventory is walked, because Watch recognizes it by
        // this definition. If it is null, no item is watched as a shard.
        managerMetaV2.GetShard(Id, out _definitionShard);
        var inventory = player.PlayerState.inventory;
        // The event brings items gained later, and the loop below those already owned; both end in
        // Watch.
        SubscribeAggregator.ListenEvent(inventory.OnAddItem, (_, args) => Watch(args.Value));
        inventory.ForEach(Watch);
    }

    /// <summary>
    /// Removes the tile by the same key under which CustomInit added it.
    /// </summary>
    protected override void CustomUninit() => _viewCreator.Remove(Id);

    void Watch(ModelItem item)
    {
        if (item.definitionId == Id)
        {
            _modelItem = item;
            SubscribeAggregator.Follow(item.count, HandleCount);
            SubscribeAggregator.Follow(item.level, HandleLevel);
        }
        else if (item.definitionId == DefinitionConst.soft || item.definitionId == _definitionShard?.DefinitionId)
        {
            // Coins and shards change whether the item can be upgraded, so a change in their count
            // checks the flag again.
            SubscribeAggregator.Follow(item.count, _ => CheckUpgradeNotification());
        }
    }

    void HandleCount(int count)
    {
        // The second argument is true for the two consumable types and false for the rest.
        _viewController.SetCount(count, _definition.itemType is TypeItem.ConsumableWeapon or TypeItem.ConsumableSupport);
        _viewController.SetAvailable(IsAvailable);
        CheckUpgradeNotification();
    }

    void HandleLevel(int level)
    {
        // A level below 1 is shown as 1.
        _viewController.SetLevel($"{Math.Max(1, level)}");
        _viewController.SetStars(managerMetaV2.GetStars(Id));
        CheckUpgradeNotification();
    }
}
