namespace ApplicationSystems.DataModels;

/// <summary>Knows how many shards an item can still use, and over how many items a box spreads its shards.</summary>
sealed class HelperUpgrades
{
    readonly List<ComponentHelper<ChestShardfallRandom>> _boxes;

    /// <summary>By item level, from 0 to the top level.</summary>
    readonly int[] _shardsLeft;

    public HelperUpgrades(IDefinitionHolder definitions)
    {
        _boxes = definitions.HardGetAllComponents<ChestShardfallRandom>();
        var prices = definitions.GetGameMeta().upgradesPrice;
        _shardsLeft = new int[prices.Select(price => price.level).DefaultIfEmpty().Max() + 1];
        for (var level = 0; level < _shardsLeft.Length; level++)
            _shardsLeft[level] = prices.Where(price => price.level > Math.Max(level, 1)).Sum(price => price.shards);
    }

    public int GetFreeShardsLeft(int itemLevel, int existShardCount)
    {
        if (itemLevel >= 0 && itemLevel < _shardsLeft.Length)
            return Math.Max(0, _shardsLeft[itemLevel] - existShardCount);
        LoggerDropCalculator.LogException($"item level:{itemLevel} not find");
        return 0;
    }

    public int GetMaxCountShardItemsOnBox(int boxCount)
    {
        if (_boxes.Find(box => box.Component.boxCount == boxCount) is { } found)
            return found.Component.shardDistributionCount;
        LoggerDropCalculator.LogException($"Box size:{boxCount} not find in chests");
        return 0;
    }
}
