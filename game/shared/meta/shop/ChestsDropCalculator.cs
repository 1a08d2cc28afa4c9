namespace ApplicationSystems.DataModels;

/// <summary>Decides what a box gives. The master rolls with it; the client only asks for the chances.</summary>
public sealed class ChestsDropCalculator(IDefinitionHolder definitions, RandomNumbers? random = null) : IInitializable
{
    const float ShownSkinLuck = 5;

    readonly DefinitionChest _chest = (DefinitionChest)definitions[DefinitionConst.definitionChest];
    readonly HelperUpgrades _upgrades = new(definitions);
    readonly RandomNumbers _random = random ?? new();

    /// <summary>The shard id of each droppable item that can be upgraded.</summary>
    readonly Dictionary<string, string> _shardIds = [];

    public void Initialize()
    {
        if (_chest.dropItemList.Concat(_chest.dropSkinsBonus).FirstOrDefault(id => definitions[id] is not DefinitionItem) is { } stray)
            throw new ExceptionDefinition($"{DefinitionConst.definitionChest} lists {stray}, which is not an item.");
        foreach (var shard in definitions.GetDefinitions(typeof(DefinitionShard)).Cast<DefinitionShard>())
            if (_chest.dropItemList.Contains(shard.targetItem))
                _shardIds.TryAdd(shard.targetItem, shard.DefinitionId);
    }

    /// <summary>Returns counts by item id and updates the player's two luck values. After a failure they are unchanged.</summary>
    public OrderedDictionary<string, int> GetChestItems(int boxCount, ModelPlayerState playerState)
    {
        OrderedDictionary<string, int> drop = [];
        RollPermanentDrop(drop, boxCount);
        var luck = playerState.lucky.Value;
        for (var box = 0; box < boxCount; box++)
            luck = RollChanceDrop(drop, luck, playerState);
        DistributeShards(drop, boxCount, playerState);
        playerState.skinLucky.Value = RollBonusItem(drop, boxCount, playerState);
        playerState.lucky.Value = luck;
        return drop;
    }

    /// <summary>The percentage for each rarity. It is not capped at 100.</summary>
    public OrderedDictionary<TypeRarity, float> GetChestItemChance(ModelPlayerState playerState)
    {
        var available = GetAvailable(_chest.dropItemList, [], playerState);
        OrderedDictionary<TypeRarity, float> chances = [];
        foreach (var row in _chest.rareChances)
            chances.TryAdd(
                row.rarity,
                available.Exists(id => GetRarity(id) == row.rarity) ? row.baseChance * 100 * playerState.lucky.Value : 0
            );
        return chances;
    }

    /// <summary>The chance of a bonus skin as the player is told it: a fraction that ignores the skin luck.</summary>
    public float GetChestSkinsSumChance(ModelPlayerState playerState) =>
        GetAvailable(_chest.dropSkinsBonus, [], playerState)
            .Select(GetRarity)
            .Distinct()
            .Sum(rarity => (_chest.rareChances.Find(row => row.rarity == rarity)?.baseChance ?? 0) * ShownSkinLuck);

    /// <summary>False once no gun of the player can use another shard. Boxes give him none then.</summary>
    public bool CanUseShards(ModelPlayerState state) => GetShardCandidates(state).Count > 0;

    static List<string> GetAvailable(List<string> ids, OrderedDictionary<string, int> drop, ModelPlayerState state) =>
        ids.FindAll(id => !drop.ContainsKey(id) && state.FindItem(id) is null);

    TypeRarity? GetRarity(string id) => (definitions[id] as IRareItem)?.Rarity;

    bool RollItem(float chance) => _random.Int(0, int.MaxValue) / (double)int.MaxValue <= chance;

    float Grow(float luck) => MathF.Min(luck * _chest.luckModifier, float.MaxValue);

    void RollPermanentDrop(OrderedDictionary<string, int> drop, int boxCount)
    {
        for (var box = 0; box < boxCount; box++)
            foreach (var row in _chest.permanentItems)
            {
                if (!RollItem(row.chance))
                    continue;
                if (row.min > row.max)
                    throw new ExceptionDefinition($"{DefinitionConst.definitionChest}: the min of {row.definitionId} is above its max.");
                drop[row.definitionId] = drop.GetValueOrDefault(row.definitionId) + _random.Int(row.min, row.max);
            }
    }

    /// <summary>Rolls one box and returns the luck after it.</summary>
    float RollChanceDrop(OrderedDictionary<string, int> drop, float luck, ModelPlayerState state)
    {
        var available = GetAvailable(_chest.dropItemList, drop, state);
        if (available.Count == 0)
            return 1;
        return Grow(TryRollRare(drop, available, luck) ? 1 : luck);
    }

    /// <summary>Gives at most one skin, and only to an opening without a rare item. Returns the skin luck after it.</summary>
    float RollBonusItem(OrderedDictionary<string, int> drop, int boxCount, ModelPlayerState state)
    {
        var luck = state.skinLucky.Value;
        if (_chest.dropItemList.Exists(drop.ContainsKey))
            return luck;
        var available = GetAvailable(_chest.dropSkinsBonus, drop, state);
        for (var box = 0; box < boxCount; box++)
        {
            if (available.Count == 0 || TryRollRare(drop, available, luck))
                return 1;
            luck = Grow(luck);
        }
        return luck;
    }

    /// <summary>Tries the rarities in the order of the table and gives an item of the first that succeeds.</summary>
    bool TryRollRare(OrderedDictionary<string, int> drop, List<string> available, float luck)
    {
        foreach (var row in _chest.rareChances)
        {
            var candidates = available.FindAll(id => GetRarity(id) == row.rarity);
            if (candidates.Count == 0 || !RollItem(luck * row.baseChance))
                continue;
            drop[candidates[_random.Int(0, candidates.Count)]] = 1;
            return true;
        }
        return false;
    }

    /// <summary>Turns generic shards into shards of the player's own items. What those cannot use is lost.</summary>
    void DistributeShards(OrderedDictionary<string, int> drop, int boxCount, ModelPlayerState state)
    {
        if (!drop.Remove(DefinitionConst.shard, out var rolled))
            return;
        var candidates = GetShardCandidates(state);
        var total = Math.Min(rolled, candidates.Sum(candidate => candidate.Free));
        var portions = Math.Min(candidates.Count, _upgrades.GetMaxCountShardItemsOnBox(boxCount));
        if (total > 0 && portions < 1)
        {
            LoggerDropCalculator.LogError($"Box size:{boxCount} spreads its shards over no items, so it gives none");
            return;
        }
        for (var left = total; left > 0 && candidates.Exists(candidate => candidate.Free > drop.GetValueOrDefault(candidate.ShardId)); )
        {
            var (shardId, free) = candidates[_random.Int(0, candidates.Count)];
            var given = drop.GetValueOrDefault(shardId);
            var portion = Math.Clamp(free - given, 0, left < portions ? left : Math.Min(left, total / portions));
            drop[shardId] = given + portion;
            left -= portion;
        }
    }

    List<(string ShardId, int Free)> GetShardCandidates(ModelPlayerState state)
    {
        List<(string, int)> candidates = [];
        foreach (var item in state.inventory)
        {
            if (!_shardIds.TryGetValue(item.definitionId, out var shardId))
                continue;
            state.TryGetCountItemsFromInventory(shardId, out var owned);
            if (_upgrades.GetFreeShardsLeft(item.level.Value, owned) is > 0 and var free)
                candidates.Add((shardId, free));
        }
        return candidates;
    }
}
