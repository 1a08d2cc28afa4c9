using Game.Match;

namespace ApplicationSystems.DataModels;

public enum AttributeInfo
{
    Power = 0,
    Damage = 1,
    AttackPerSeconds = 2,
    BulletsInHolder = 3,
    PrepareTime = 4,
    ReloadTime = 5,
}

/// <summary>What the armory lists for each kind of slot, and how it compares weapons.</summary>
public class DefinitionArmory : DefinitionAsset, IValidatedDefinition
{
    /// <summary>The attributes that have a value in the armory.</summary>
    static readonly AttributeInfo[] _shownAttributes = [AttributeInfo.Power, AttributeInfo.BulletsInHolder, AttributeInfo.ReloadTime];

    [DefinitionLink(typeof(DefinitionItem))]
    public List<string> topBarItems = [];

    /// <summary>The tabs. A slot shows those of its type.</summary>
    public List<ItemFilter> filters = [];

    /// <summary>The orders that a list of items can offer. The armory itself always sorts by rarity.</summary>
    public List<ItemComparer> sortings = [];

    public string defaultFilter = "";

    /// <summary>The picture of shards in general.</summary>
    public ResourceLink<Sprite>? iconShard;

    public List<SlotInfo> emptySlotInfo = [];

    /// <summary>Bars start below the lowest value, by this share of it, so that no bar is empty.</summary>
    public float viewBarMin = 0.1f;

    public List<AttributeInfo> AttributeOrder = [];

    /// <summary>The attributes for which less is better.</summary>
    public List<AttributeInfo> ViewInvertAttribute = [];

    /// <summary>The attributes shown for each item.</summary>
    public List<ItemAttribute> AttributesItems = [];

    /// <summary>For some items, the attributes whose bars ignore the item when they determine their range.</summary>
    public List<ItemAttribute> NotCompare = [];

    public List<PerkInfo> perks = [];
    public List<string> actionButtonsOrder = [UiConst.ArmoryButtonEquip, UiConst.ArmoryButtonUpgrade];

    public List<PerkInfo> GetPerks(string weaponId) => perks.FindAll(perk => perk.definitionId == weaponId);

    public IEnumerable<string> FindProblems() =>
        from row in AttributesItems
        from attribute in row.info.Except(_shownAttributes)
        select $"AttributesItems list {attribute} for {row.definitionId}, but there can only be {string.Join(", ", _shownAttributes)}.";

    public class ItemFilter
    {
        public string filterId = "";
        public string titleKey = "";
        public TypeItem slotType;
        public List<FilterItem> itemList = [];
        public ResourceLink<Sprite>? icon;
    }

    public class FilterItem
    {
        [DefinitionLink(typeof(DefinitionItem))]
        public string definitionId = "";
    }

    public class ItemAttribute
    {
        [DefinitionLink(typeof(DefinitionWeapon))]
        public string definitionId = "";

        public List<AttributeInfo> info = [];
    }

    public class ItemComparer
    {
        public ResourceLink<Sprite>? icon;
        public string comparerId = "";

        /// <summary>The key of the tab's name.</summary>
        public string comparerName = "";

        public IItemSorting comparer = null!;
    }

    public class SlotInfo
    {
        public TypeItem typeItem;
        public ResourceLink<Sprite>? emptyIcon;
    }

    /// <summary>A strength of a weapon that the armory points out. It has no effect of its own in a battle.</summary>
    public class PerkInfo
    {
        [DefinitionLink(typeof(DefinitionWeapon))]
        public string definitionId = "";

        public int openLevel;
        public ResourceLink<Sprite>? icon;
        public string localizeTitle = "";

        /// <summary>The key of a description whose placeholders take the <see cref="perkValues"/>.</summary>
        public string localizeKey = "";

        public List<IPerkValue> perkValues = [];
    }
}
