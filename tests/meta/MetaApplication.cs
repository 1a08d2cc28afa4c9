/*
 * Builds an application on a world made by `CreateWorld`, with definitions from the content folder
 * and those of `Shop` on top. The constructor starts it up completely, and on the way
 * `AddBindingsInContext` reads the shop and then calls the `bind` action that the test passed in.
 * Errors of the application are gathered in `Errors`, and any that occur during the start fail the
 * constructor.
 */
using Tests.Shop;

namespace Tests.Meta;

/// <summary>An application with the game's catalogue, a small shop of its own, and what the player's commands need.</summary>
sealed class MetaApplication : ManagerApplicationBase
{
    public const string Separator = "Def_Weapon_Separator";
    public const string Grenade = "Def_Weapon_Grenade_Common";

    /// <summary>
    /// The entries are keyed by definition id. `Offer`, `UnlistedAdvert` and `EmptyAdvert` are
    /// defined but stand in neither list of `DefinitionShopNew`. Other entries are edge cases:
    /// `PricedGift` is a gift that also has a price, `Twice` contains the same item two times, and
    /// `EmptyAdvert` has no content. The tile rewards are 1, 10 and 100, so a sum shows which of
    /// them were given: 101 means `a` and `c`.
    /// </summary>
    const string Shop = """
        {
          "DefinitionShopNew": { "$type": "DefinitionShopNew", "components": [
            { "$type": "ShopSetupConstant", "items": ["Box", "Shards", "Token", "PricedGift", "Twice", "Advert"] },
            { "$type": "ShopSetupDaily", "giftItems": ["Gift"] } ] },
          "Box": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopPrice", "price": { "definitionId": "tiket_box_tier_1", "count": 1 } },
            { "$type": "ItemList", "content": [{ "itemId": "box_tier_1", "itemCount": 1 }] } ] },
          "Shards": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopPrice", "price": { "definitionId": "money_soft", "count": 400 } },
            { "$type": "ItemList", "content": [{ "itemId": "Shard_Hawk", "itemCount": 5 }] } ] },
          "Token": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopGift" }, { "$type": "ItemList", "content": [{ "itemId": "tiket_box_tier_2", "itemCount": 1 }] } ] },
          "PricedGift": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopGift" }, { "$type": "ShopPrice", "price": { "definitionId": "money_hard", "count": 999 } },
            { "$type": "ItemList", "content": [{ "itemId": "money_soft", "itemCount": 1 }] } ] },
          "Twice": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopPrice", "price": { "definitionId": "money_soft", "count": 1 } },
            { "$type": "ItemList", "content": [{ "itemId": "money_hard", "itemCount": 1 }, { "itemId": "money_hard", "itemCount": 1 }] } ] },
          "Gift": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopGift" }, { "$type": "ItemList", "content": [{ "itemId": "money_hard", "itemCount": 5 }] } ] },
          "Offer": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopPrice", "price": { "definitionId": "money_hard", "count": 10 } },
            { "$type": "ShopPreviewScreen", "addOfferNotify": true },
            { "$type": "ItemList", "content": [{ "itemId": "defSkin2", "itemCount": 1 }] } ] },
          "Advert": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopAdsItem", "rechargeSec": 60 }, { "$type": "ItemList", "content": [{ "itemId": "money_soft", "itemCount": 25 }] } ] },
          "UnlistedAdvert": { "$type": "DefinitionComponented", "components": [
            { "$type": "ShopAdsItem" }, { "$type": "ItemList", "content": [{ "itemId": "money_soft", "itemCount": 25 }] } ] },
          "EmptyAdvert": { "$type": "DefinitionComponented", "components": [{ "$type": "ShopAdsItem", "rechargeSec": 60 }] },
          "presset_1": { "$type": "DefinitionItemPreset", "typeSlots": ["Main", "ConsumableWeapon"] },
          "DefinitionTilesReward": { "$type": "DefinitionTilesReward", "tilesCount": 3, "tileLiveTime": 100, "eventCooldown": 1000, "rewardsPool": [
            { "Id": "a", "itemId": "money_soft", "count": 1 }, { "Id": "b", "itemId": "money_soft", "count": 10 }, { "Id": "c", "itemId": "money_soft", "count": 100 } ] }
        }
        """;

    /// <summary>
    /// Opened once and shared by all worlds made here, so a change to it would reach the other
    /// tests too.
    /// </summary>
    static readonly Library _library = Role.OpenLibrary(Library.FindContentFolder()!);

    readonly Action<Container> _bind;

    public MetaApplication(World world, Action<Container> bind)
        : base(world)
    {
        // Has to be stored before `Initialize`, because `AddBindingsInContext` calls it during the
        // start.
        _bind = bind;
        // Subscribed before `Initialize`, so errors of the start are caught as well. Later ones
        // are added to the same list, where a test can look for them.
        _errorHandler.OnErrorProcessStarted += (_, args) => Errors.Add(args.Exception);
        Initialize();
        Assert.Empty(Errors);
    }

    public List<Exception> Errors { get; } = [];

    public IDefinitionHolder Definitions => Container.Resolve<IDefinitionHolder>();

    /// <summary>
    /// The caller makes the world first and hands it to the constructor, so it can keep hold of the
    /// world and step it. Console output is dropped.
    /// </summary>
    public static World CreateWorld()
    {
        var world = new World(
            new Host
            {
                Clock = new ManualClock(),
                Library = _library,
                Console = new(TextWriter.Null, TextWriter.Null),
            }
        );
        // The prices are set while no application uses the world yet, so the start already finds
        // them.
        TestPrices.Set(world);
        return world;
    }

    protected override void AddBindingsInContext()
    {
        var reader = new DataReader(World.Resources);
        foreach (var (id, definition) in reader.Read<Dictionary<string, DefinitionBase>>("shop", Shop)!)
        {
            // The entries don't carry their own id, so it is taken from the key. This has to come
            // before the definition is added to the holder.
            definition.definitionId = id;
            Container.Resolve<DefinitionHolderManual>().AddOrReplaceDefinition(definition);
        }
        // A misspelt member in `Shop` fails here instead of being passed over, which would leave a
        // definition without that value.
        Assert.Empty(reader.Problems.Concat(reader.UnknownMembers));
        Container.Single<UnixRealDateTime>().As<IUnixDateTime>();
        // Runs last, so the test's own bindings can build on the shop's definitions and the clock
        // bound above.
        _bind(Container);
    }
}
