using System.ComponentModel.DataAnnotations;
using ApplicationSystems.DataModels;

namespace Game.Definitions;

/// <summary>The shop. Its components say what it sells and how the window arranges that.</summary>
public class DefinitionShopNew : DefinitionComponented, IValidatedDefinition
{
    /// <summary>Marks the items that an advert pays for.</summary>
    public ResourceLink<Sprite>? adsIcon;

    [DefinitionLink(typeof(DefinitionItem))]
    public List<string> topBarItems = [];

    /// <summary>Everything that a set-up puts on sale. The tree can show more items than that.</summary>
    public IEnumerable<string> SoldIds => components.SelectMany(GetSoldIds);

    public IEnumerable<string> FindProblems() => [.. FindMissingParts(), .. FindRepeatedItems(), .. FindDeepGroups()];

    /// <summary>Without the tree, no lobby could open. Without one of the others, no player would get a daily item or an offer.</summary>
    IEnumerable<string> FindMissingParts()
    {
        Type[] needed =
        [
            typeof(ShopTreeView),
            typeof(ShopSetupDaily),
            typeof(ShopSetupOfferSimple),
            typeof(ShopSetupOffersInstant),
            typeof(ShopSetupOfferCrazy),
        ];
        return needed
            .Except(components.Select(component => component.GetType()))
            .Select(part => $"components need a {part.Name}. Its lists may be empty.");
    }

    /// <summary>An id that is both timed and always on sale could be bought without end.</summary>
    IEnumerable<string> FindRepeatedItems() =>
        SoldIds.CountBy(id => id).Where(id => id.Value > 1).Select(id => $"components sell {id.Key} more than once.");

    IEnumerable<string> FindDeepGroups()
    {
        var groups = components.OfType<ShopTreeView>().Select(view => view.rootNode).OfType<ShopGroupNode>();
        for (var level = 0; level <= ShopTreeView.GroupLevels; level++)
            groups = groups.SelectMany(group => group.nodes).OfType<ShopGroupNode>();
        return groups.Select(group =>
            $"components nest the group {group.id} too deep: below the root there can be {ShopTreeView.GroupLevels} levels of groups."
        );
    }

    static IEnumerable<string> GetSoldIds(IDefinitionComponent component) =>
        component switch
        {
            ShopSetupConstant setup => setup.items,
            ShopSetupSelfItems setup => setup.groupItem.SelectMany(pair => new[] { pair.selfOpenItem, pair.shopOpenItem }),
            ShopSetupDaily setup => setup.giftItems.Concat(setup.items),
            ShopSetupOfferSimple setup => setup.offerItems,
            ShopSetupOffersInstant setup => setup.items,
            ShopSetupOfferCrazy setup => setup.offerItems,
            _ => [],
        };
}

/// <summary>A component that is found by the name of its class.</summary>
public abstract class ShopComponent : IDefinitionComponent
{
    public string ComponentName => GetType().Name;

    public override string ToString() => ComponentName;
}

public class ShopTreeView : ShopComponent
{
    public const string RootId = "root";

    /// <summary>How many levels of groups the shop's window can show below the root.</summary>
    public const int GroupLevels = 3;

    public IShopNode rootNode = new ShopGroupNode { id = RootId };
}

/// <summary>Items that are always on sale.</summary>
public class ShopSetupConstant : ShopComponent
{
    [DefinitionId]
    public List<string> items = [];

    public override string ToString() => $"{ComponentName}:{items.Count}";
}

/// <summary>Items that change with what the player owns.</summary>
public class ShopSetupSelfItems : ShopComponent
{
    public List<GroupItem> groupItem = [];

    public override string ToString() => $"Ticket items: {groupItem.Count}";

    public class GroupItem
    {
        /// <summary>An inventory item, typically a ticket.</summary>
        [DefinitionId]
        public string targetItem = "";

        /// <summary>Shown while the player owns a <see cref="targetItem"/>.</summary>
        [DefinitionId]
        public string selfOpenItem = "";

        /// <summary>Shown otherwise.</summary>
        [DefinitionId]
        public string shopOpenItem = "";
    }
}

public class ShopSetupDaily : ShopComponent
{
    /// <summary>The seconds that an item is on sale, and until the next gift.</summary>
    [Range(1, int.MaxValue)]
    public int updateTimeSec = 86400;

    /// <summary>The number of items on sale, including the gift.</summary>
    public int maxCount = 4;

    [DefinitionId]
    public List<string> giftItems = [];

    [DefinitionId]
    public List<string> items = [];

    public override string ToString() => $"items:{items.Count} gifts:{giftItems.Count}";
}

/// <summary>Offers that return periodically. Times are in seconds.</summary>
public class ShopSetupOfferSimple : ShopComponent
{
    public int firstShowAfter = 21600;
    public int duration = 86400;
    public int refreshTime = 259200;

    [DefinitionId]
    public List<string> offerItems = [];
}

/// <summary>One-time offers that their rules start.</summary>
public class ShopSetupOffersInstant : ShopComponent
{
    [DefinitionLink(typeof(IDefinitionComponented), typeof(RulesStartStop))]
    public List<string> items = [];

    /// <summary>In seconds.</summary>
    public long duration = 86400;

    public override string ToString() => $"{ComponentName} {items.Count}";
}

/// <summary>Offers that their rules start, in limited batches.</summary>
public class ShopSetupOfferCrazy : ShopComponent
{
    [DefinitionLink(typeof(IDefinitionComponented), typeof(RulesStartStop), typeof(DurationComponent))]
    public List<string> offerItems = [];

    public int offersLimit = 3;

    /// <summary>The seconds of pause after each batch.</summary>
    public long delayTime;
}

public class ShopPrice : ShopComponent
{
    /// <summary>
    /// For a price in tickets: the button says "Open" in place of the price, and the tile is updated when the player's tickets change.
    /// </summary>
    public bool showCount;

    public DefinitionPrice price = new();

    public override string ToString() => price.definitionId.Length == 0 ? "" : $"{price.definitionId}:{price.count}";
}

/// <summary>The item is free, even if it has a price.</summary>
public class ShopGift : ShopComponent
{
    public override string ToString() => "Не халява, а подарок";
}

/// <summary>The item is granted for watching an advert.</summary>
public class ShopAdsItem : ShopComponent
{
    public int rechargeSec;

    public override string ToString() => $"recharge:{rechargeSec}";
}

/// <summary>The layout of a group. Each name is also that of the template that shows it.</summary>
public enum TypeGroup
{
    None = 0,
    ListGroup = 1,
    GridGroup = 2,
}

public class ShopGroupInfo : ShopComponent
{
    /// <summary>Whether the group shows its title.</summary>
    public bool isVisible;

    public string nameKey = "";
    public bool showTimer;
    public TypeGroup typeGroup;
}

public class ShopTabPreview : ShopComponent
{
    public string nameKey = "";
    public bool isVisible = true;
    public bool showTimer;

    public override string ToString() => $"{nameKey}{isVisible}";
}
