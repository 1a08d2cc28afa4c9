using ApplicationSystems.DataModels;
using Game.Definitions;
using Game.Match;
using Tests.Shop;

namespace Benchmarks.Balance;

/// <summary>
/// A month of one player between his matches. He takes every gift, opens every chest, throws six grenades a match, upgrades whatever
/// he can, and saves his diamonds for the offer "Comeback".
/// </summary>
sealed class Collector
{
    public const int Days = 30;
    public const int FirstLateMatch = 150;

    const int GrenadesPerMatch = 6;
    const int SecondsPerMatch = 600;
    const int SecondsPerDay = 86400;
    const string Grenade = "Def_Weapon_Grenade_Common";
    const string Comeback = "Offer_Comeback";

    readonly MasterShop _shop;
    readonly Random _random;
    readonly string[] _collection;
    readonly List<string> _guns;
    readonly int _topLevel;
    readonly int _comebackPrice;

    Collector(int matchesPerDay, int seed)
    {
        _random = new(seed);
        using var shop = _shop = new(seed: seed);
        var chest = (DefinitionChest)shop.Definitions["DefinitionChest"];
        _collection = [.. chest.dropItemList, .. chest.dropSkinsBonus];
        _guns = chest.dropItemList;
        _topLevel = ((DefinitionGameMeta)shop.Definitions["DefinitionGameMeta"]).upgradesPrice.Max(price => price.level);
        _comebackPrice = shop.Definitions.TryGetDataTypedComponent<ShopPrice>(Comeback, out var price) ? price.price.count : 0;
        for (var day = 0; day < Days; day++)
        {
            var morning = shop.UtcNow;
            LookAtShop();
            foreach (var gift in shop.State.shopItems.Select(item => item.id).Where(id => id.Contains("Gift")).ToList())
                shop.Execute<CmdClientShopExchange>(gift);
            for (var match = 0; match < matchesPerDay; match++)
                PlayMatch();
            shop.UtcNow = morning + SecondsPerDay;
            if (day % 10 == 9)
                Dump +=
                    $"day {day}: "
                    + string.Join(
                        " ",
                        shop.State.inventory.Where(i =>
                                i.definitionId.StartsWith("money") || i.definitionId.StartsWith("Shard") || _guns.Contains(i.definitionId)
                            )
                            .Select(i => $"{i.definitionId.Replace("Def_Weapon_", "")}:{i.count.Value}/{i.level.Value}")
                    )
                    + "\n";
        }
    }

    public int Matches { get; private set; }

    /// <summary>Guns and skins after ten matches, those of the start included.</summary>
    public int CollectedAfterTen { get; private set; }

    /// <summary>Matches until every gun and skin was his; null if something was missing at the end of the month.</summary>
    public int? MatchesUntilComplete { get; private set; }

    /// <summary>Matches before the first that he began with too few grenades.</summary>
    public int? MatchesWithGrenades { get; private set; }

    /// <summary>His diamonds when the offer first appeared.</summary>
    public int? DiamondsAtComeback { get; private set; }

    public bool CouldPayComeback { get; private set; }

    /// <summary>Matches after the first 150 in which something was left to upgrade.</summary>
    public int LateMatches { get; private set; }

    public int LateUpgrades { get; private set; }
    public string Dump = "";

    public static Collector Play(int matchesPerDay, int seed) => new(matchesPerDay, seed);

    void PlayMatch()
    {
        Matches++;
        _shop.UtcNow += SecondsPerMatch;
        if (Count(Grenade) < GrenadesPerMatch)
            MatchesWithGrenades ??= Matches - 1;
        for (var i = 0; i < GrenadesPerMatch && Count(Grenade) > 0; i++)
            _shop.Execute<CmdClientItemConsumable>(Grenade);
        var reward = new SharedPlayerRewardArgs
        {
            PlayerId = 1,
            RewardExp = _random.Next(2) == 0 ? 600 : 400,
            RewardItems = { [DefinitionConst.ticket_box_tier_1] = 1 },
        };
        _shop.Execute<CmdClientMatchReward>(reward);
        _shop.Execute<CmdClientShopExchange>("Shop_Supply_Open");
        _shop.Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1);
        _shop.Deliver();
        _shop.State.notification.Clear();
        LookAtShop();
        if (Matches > FirstLateMatch && _guns.Any(gun => _shop.State.FindItem(gun) is not { } owned || owned.level.Value < _topLevel))
            LateMatches++;
        foreach (var gun in _guns)
            if (_shop.Execute<CmdClientUpgradeItem>(gun).IsDone && Matches > FirstLateMatch)
                LateUpgrades++;

        var collected = _collection.Count(id => Count(id) > 0);
        if (Matches == 10)
            CollectedAfterTen = collected;
        if (collected == _collection.Length)
            MatchesUntilComplete ??= Matches;
    }

    void LookAtShop()
    {
        _shop.Calculate();
        _shop.Deliver();
        if (CouldPayComeback)
            _shop.Execute<CmdClientShopExchange>("Shop_Coins_Large");
        if (!_shop.State.shopItems.Exists(item => item.id == Comeback))
            return;
        var diamonds = Count(DefinitionConst.hard);
        DiamondsAtComeback ??= diamonds;
        if (diamonds >= _comebackPrice)
            CouldPayComeback |= _shop.Execute<CmdClientShopExchange>(Comeback).IsDone;
    }

    int Count(string item) => _shop.State.FindItem(item)?.count.Value ?? 0;
}
