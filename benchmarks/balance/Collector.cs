using ApplicationSystems.DataModels;
using Game.Definitions;
using Game.Match;
using Tests.Shop;

namespace Benchmarks.Balance;

/// <summary>
/// A month of one player between his matches, half of which he wins. He takes every gift, opens every chest, throws six grenades a match
/// and upgrades whatever he can. The coins that no upgrade needs go into chests, and once his guns are complete, into his grenades. His
/// diamonds are for the offer "Comeback", and for coins once he has its gun.
/// </summary>
sealed class Collector
{
    public const int Days = 30;
    public const int FirstMatches = 10;
    public const int MatchesUntilLate = 150;

    const int GrenadesPerMatch = 6;
    const int SecondsPerMatch = 600;
    const int SecondsPerDay = 86400;
    const string Grenade = "Def_Weapon_Grenade_Common";
    const string Comeback = "Offer_Comeback";
    const string GunOfComeback = "Def_Weapon_AK47";

    readonly MasterShop _shop;
    readonly Random _random;
    readonly List<string> _gifts;
    readonly List<string> _guns;
    readonly string[] _collection;
    readonly List<string> _upgradable;
    readonly int _topLevel;
    readonly int _dearestUpgrade;
    long? _endOfComeback;

    Collector(int matchesPerDay, int seed)
    {
        _random = new(seed);
        using var shop = _shop = new(seed: seed);
        var chest = (DefinitionChest)shop.Definitions[DefinitionConst.definitionChest];
        shop.Definitions.TryGetDataTypedComponent<ShopSetupDaily>(DefinitionConst.definitionShopNew, out var daily);
        _gifts = daily!.giftItems;
        _guns = chest.dropItemList;
        _collection = [.. _guns, .. chest.dropSkinsBonus];
        _upgradable = [.. _guns, Grenade, "Def_Weapon_Grenade_Rare"];
        var prices = shop.Definitions.GetGameMeta().upgradesPrice;
        _topLevel = prices.Max(price => price.level);
        _dearestUpgrade = prices.Max(price => price.soft);
        for (var day = 0; day < Days; day++)
        {
            var morning = shop.UtcNow;
            LookAtShop();
            for (var match = 0; match < matchesPerDay; match++)
                PlayMatch();
            shop.UtcNow = morning + SecondsPerDay;
        }
    }

    public int Matches { get; private set; }

    /// <summary>Guns and skins after the first matches, those of the start included.</summary>
    public int FirstCollected { get; private set; }

    public int FirstUpgrades { get; private set; }

    /// <summary>Matches until every gun and skin was his; null if something was missing at the end of the month.</summary>
    public int? MatchesUntilComplete { get; private set; }

    /// <summary>Matches before the first that he began with too few grenades; null if he always had enough.</summary>
    public int? MatchesWithGrenades { get; private set; }

    /// <summary>Whether he could pay for the offer when it appeared for the first time, before it ended; null if he never saw it.</summary>
    public bool? HasPaidComeback { get; private set; }

    /// <summary>Matches after the first 150 that began with something left to upgrade.</summary>
    public int LateMatches { get; private set; }

    public int LateUpgrades { get; private set; }

    public static Collector Play(int matchesPerDay, int seed) => new(matchesPerDay, seed);

    void PlayMatch()
    {
        Matches++;
        _shop.UtcNow += SecondsPerMatch;
        var isLate = Matches > MatchesUntilLate && !_upgradable.TrueForAll(IsComplete);
        if (Count(Grenade) < GrenadesPerMatch)
            MatchesWithGrenades ??= Matches - 1;
        for (var i = 0; i < GrenadesPerMatch; i++)
            _shop.Execute<CmdClientItemConsumable>(Grenade);

        _shop.Execute<CmdClientMatchReward>(
            new SharedPlayerRewardArgs
            {
                PlayerId = 1,
                RewardExp = _random.Next(2) == 0 ? 600 : 400,
                RewardItems = { [DefinitionConst.ticket_box_tier_1] = 1 },
            }
        );
        OpenChest("Shop_Supply_Open");
        LookAtShop();
        var upgrades = Upgrade();
        while (Count(DefinitionConst.soft) > _dearestUpgrade && SpendCoins())
            upgrades += Upgrade();

        var collected = _collection.Count(id => Count(id) > 0);
        if (Matches <= FirstMatches)
        {
            FirstCollected = collected;
            FirstUpgrades += upgrades;
        }
        if (collected == _collection.Length)
            MatchesUntilComplete ??= Matches;
        if (isLate)
        {
            LateMatches++;
            LateUpgrades += upgrades;
        }
    }

    void LookAtShop()
    {
        _shop.Calculate();
        _shop.Deliver();
        _gifts.ForEach(gift => _shop.Execute<CmdClientShopExchange>(gift));
        if (_shop.State.shopItems.Find(item => item.id == Comeback) is { } offer)
        {
            _endOfComeback ??= offer.endTime;
            HasPaidComeback ??= false;
            if (_shop.Execute<CmdClientShopExchange>(Comeback).IsDone)
                HasPaidComeback = _shop.UtcNow < _endOfComeback;
        }
        if (Count(GunOfComeback) > 0)
            _shop.Execute<CmdClientShopExchange>("Shop_Coins_Large");
    }

    int Upgrade() => _upgradable.Count(item => _shop.Execute<CmdClientUpgradeItem>(item).IsDone);

    bool SpendCoins() =>
        _guns.TrueForAll(IsComplete) ? _shop.Execute<CmdClientShopExchange>("Shop_Grenades_Shards").IsDone : OpenChest("Shop_Supply_Buy");

    /// <summary>Gets a chest for a ticket or for coins, and opens it.</summary>
    bool OpenChest(string shopItem)
    {
        if (!_shop.Execute<CmdClientShopExchange>(shopItem).IsDone)
            return false;
        _shop.Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1);
        _shop.Deliver();
        _shop.State.notification.Clear();
        return true;
    }

    bool IsComplete(string item) => _shop.State.FindItem(item)?.level.Value == _topLevel;

    int Count(string item) => _shop.State.FindItem(item)?.count.Value ?? 0;
}
