/*
 * Combines two sources: the game's definitions, which hold upgrade rows, prices and shards, and
 * the player's state, which holds levels and counts. The constructor collects the weapon and shard
 * lists once, while levels and counts are read anew on each call. Most level questions start from
 * GetOwnedLevel, where 0 stands for an item that is not owned, and then search the upgrade or
 * price table. The weapon statistics for comparison come from GetValues, those for one given level
 * from the calculator.
 */
using System.Diagnostics.CodeAnalysis;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Answers the lobby's questions about items from the definitions and the player's state. It changes nothing.</summary>
public class ManagerMetaV2
{
    readonly IDefinitionHolder _definitionHolder;
    readonly IModelPlayerState _modelPlayerState;
    readonly IManagerSharedLogicClient _sharedLogic;
    readonly ManagerLocalization _localization;
    readonly DefinitionGameMeta _definitionGameMeta;
    readonly List<DefinitionWeapon> _weapons;
    readonly List<DefinitionShard> _shards;
    readonly UpgradeWeaponCalculator _calculator = new();

    public ManagerMetaV2(
        IDefinitionHolder definitionHolder,
        IModelPlayerState modelPlayerState,
        IManagerSharedLogicClient sharedLogic,
        ManagerLocalization localization
    )
    {
        _definitionHolder = definitionHolder;
        _modelPlayerState = modelPlayerState;
        _sharedLogic = sharedLogic;
        _localization = localization;
        _definitionGameMeta = definitionHolder.GetGameMeta();
        _weapons = [.. definitionHolder.GetDefinitions(typeof(DefinitionWeapon)).Cast<DefinitionWeapon>()];
        _shards = [.. definitionHolder.GetDefinitions(typeof(DefinitionShard)).Cast<DefinitionShard>()];
        // The calculator needs the definitions before GetWeaponValue can ask it for anything.
        _calculator.SetContent(definitionHolder);
    }

    /// <summary>
    /// Null for an id that is unknown or belongs to another kind of definition.
    /// </summary>
    public DefinitionItem? GetItemDefinition(string? definitionId) =>
        _definitionHolder.TryGetTypedDefinition<DefinitionItem>(definitionId, out var definition) ? definition : null;

    public bool TryGetInventoryItem(string definitionId, [NotNullWhen(true)] out ModelItem? item) =>
        _modelPlayerState.TryGetInventoryItem(definitionId, out item);

    /// <summary>At least 1, also for an item that the player does not own.</summary>
    public int GetLevel(string definitionId) => Math.Max(1, GetOwnedLevel(definitionId));

    /// <summary>
    /// Searches from the item to its shard, by targetItem; the first match wins.
    /// </summary>
    public bool GetShard(string definitionTargetItem, [NotNullWhen(true)] out DefinitionShard? shard)
    {
        shard = _shards.Find(shard => shard.targetItem == definitionTargetItem);
        return shard is not null;
    }

    /// <summary>
    /// A new list, in table order and empty for an item without upgrades. The rows in it are the
    /// shared definitions, so don't change them.
    /// </summary>
    public List<DefinitionUpgrade> GetUpgrades(string definitionItem) =>
        _definitionGameMeta.upgrades.FindAll(row => row.definitionId == definitionItem);

    /// <summary>
    /// 0 for an item that is not owned, and also for an owned one whose level has no row in the
    /// upgrade table.
    /// </summary>
    public int GetStars(string definitionId) =>
        GetOwnedLevel(definitionId) is var level and > 0 ? FindUpgrade(definitionId, level)?.stars ?? 0 : 0;

    /// <summary>The shards that the player has and those that the next level costs; (1, 1) if there is nothing to collect.</summary>
    public Vector2 GetShardsBar(string definitionId)
    {
        // An item that is not owned counts as level 0, so its bar shows the price of the first row
        // above 0. No shard for the item, or no price above its level, gives the full bar.
        if (!GetShard(definitionId, out var shard) || FindPriceAbove(GetOwnedLevel(definitionId)) is not { } price)
            return Vector2.One;
        _modelPlayerState.PlayerState.TryGetCountItemsFromInventory(shard.DefinitionId, out var count);
        return new(count, price.shards);
    }

    /// <summary>False for an item that is not owned or is at its last level.</summary>
    public bool GetNextUpgrade(
        string definitionId,
        [NotNullWhen(true)] out DefinitionUpgrade? upgrade,
        [NotNullWhen(true)] out DefinitionUpgradePrice? price
    )
    {
        var level = GetOwnedLevel(definitionId);
        // The upgrade and its price come from two tables. At level 3, with rows for 1 to 5 in
        // both, each search returns the row for 4. If one table has no further row, the result is
        // false although the other value may be filled in.
        upgrade = level == 0 ? null : _definitionGameMeta.upgrades.Find(row => row.definitionId == definitionId && row.level > level);
        price = level == 0 ? null : FindPriceAbove(level);
        return upgrade is not null && price is not null;
    }

    /// <summary>
    /// Needs a row for exactly this level in both tables. The price rows are matched by level
    /// alone, so all items share them.
    /// </summary>
    public bool IsLevelExist(string definitionId, int level) =>
        FindUpgrade(definitionId, level) is not null && _definitionGameMeta.upgradesPrice.Exists(row => row.level == level);

    /// <summary>
    /// Leaves the decision to the command's own check, so the upgrade rules are not repeated here.
    /// </summary>
    public bool IsCanUpgrade(string definitionId) =>
        _sharedLogic.CanExecuteCommand<CmdClientUpgradeItem>(new SharedArgsSimpleString(definitionId)).IsDone;

    /// <summary>The translated hint where the item can be found.</summary>
    public string GetItemLocation(string definitionId)
    {
        var chest = (DefinitionChest)_definitionHolder[DefinitionConst.definitionChest];
        // An item counts as dropped if the chest names it in any of its three lists: regular
        // drops, skin bonuses or permanent items.
        var isDropped =
            chest.dropItemList.Contains(definitionId)
            || chest.dropSkinsBonus.Contains(definitionId)
            || chest.permanentItems.Exists(row => row.definitionId == definitionId);
        return _localization.GetTranslate(isDropped ? "key_item_location_chest" : "key_coming_soon");
    }

    /// <summary>
    /// Answers for Power, BulletsInHolder and ReloadTime. Any other attribute throws, including
    /// Damage, which the minimum and maximum methods do accept.
    /// </summary>
    public float GetWeaponValue(AttributeInfo attribute, string definitionId, int level)
    {
        var info = _calculator.GetWeaponInfo(definitionId, level);
        return attribute switch
        {
            AttributeInfo.Power => info.Power,
            AttributeInfo.BulletsInHolder => info.BulletsInHolder,
            AttributeInfo.ReloadTime => info.ReloadTime,
            _ => throw new ArgumentOutOfRangeException(nameof(attribute), attribute, null),
        };
    }

    /// <summary>
    /// At least one value has to remain, since Max throws on an empty sequence. The ignored ids are
    /// searched once per row, so pass a finished collection rather than a costly query.
    /// </summary>
    public float GetWeaponMaxValue(AttributeInfo attribute, IEnumerable<string> ignoreItems) =>
        GetValues(attribute, id => !ignoreItems.Contains(id)).Max();

    /// <summary>
    /// The best value of a single weapon: upgrade rows with a power of 10, 12 and 15 give 15. An id
    /// without matching rows makes Max throw.
    /// </summary>
    public float GetWeaponMaxValue(AttributeInfo attribute, string definitionId) => GetValues(attribute, id => id == definitionId).Max();

    public float GetWeaponMinValue(AttributeInfo attribute, IEnumerable<string> ignoreItems) =>
        GetValues(attribute, id => !ignoreItems.Contains(id)).Min();

    /// <summary>The values of the matching weapons at all levels.</summary>
    IEnumerable<float> GetValues(AttributeInfo attribute, Func<string, bool> matches)
    {
        // Both queries are lazy, so just the one that the attribute picks is run. Power and damage
        // give one value per upgrade row, holder size and reload time one per weapon definition.
        var upgrades = _definitionGameMeta.upgrades.Where(row => matches(row.definitionId));
        var weapons = _weapons.Where(weapon => matches(weapon.DefinitionId));
        return attribute switch
        {
            AttributeInfo.Power => upgrades.Select(row => (float)row.power),
            AttributeInfo.Damage => upgrades.Select(row => row.damage),
            AttributeInfo.BulletsInHolder => weapons.Select(weapon => (float)weapon.BulletsInHolder),
            AttributeInfo.ReloadTime => weapons.Select(weapon => weapon.ReloadTime),
            _ => throw new ArgumentOutOfRangeException(nameof(attribute), attribute, null),
        };
    }

    /// <summary>0 for an item that the player does not own.</summary>
    int GetOwnedLevel(string definitionId) => _modelPlayerState.PlayerState.GetLevel(definitionId, out var level) ? level : 0;

    DefinitionUpgrade? FindUpgrade(string definitionId, int level) =>
        _definitionGameMeta.upgrades.Find(row => row.definitionId == definitionId && row.level == level);

    /// <summary>
    /// Takes the first row in table order whose level is higher, which is the next level as long as
    /// the rows are sorted upwards. With rows 1, 2 and 3, level 2 gives row 3 and level 3 gives
    /// null.
    /// </summary>
    DefinitionUpgradePrice? FindPriceAbove(int level) => _definitionGameMeta.upgradesPrice.Find(row => row.level > level);
}
