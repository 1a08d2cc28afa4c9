namespace ApplicationSystems.DataModels;

/// <summary>Lays the rewards of a preset out on a board of tiles, each by its weights.</summary>
public sealed class RewardTilesCalculator(DefinitionTilesReward tilesReward, RandomNumbers random)
{
    readonly List<CacheTileReward> _tileRewards = [];

    public void Initialize()
    {
        foreach (var row in tilesReward.rewardsPool)
        {
            var reward = new CacheTileReward(row);
            var weights = reward.TileValue.Count;
            if (weights != tilesReward.tilesSlots)
                throw new ExceptionDefinition($"TilesReward count:{weights} != slots count:{tilesReward.tilesSlots}");
            var reach = weights + 1 - row.order;
            if (reward.GetTileValueSum(Enumerable.Range(0, Math.Clamp(reach, 0, weights))) <= 0)
                throw new ExceptionDefinition($"Item:{row.Id} not have randomPoints index:0-{reach}");
            _tileRewards.Add(reward);
        }
    }

    /// <summary>The reward id on each tile; empty for a tile without one.</summary>
    public List<string> GenerateTiles(string presetId)
    {
        var board = Enumerable.Repeat("", tilesReward.tilesSlots).ToList();
        var free = Enumerable.Range(0, tilesReward.tilesSlots).ToList();
        foreach (var reward in _tileRewards.Where(reward => reward.Content.presetId == presetId).OrderBy(reward => reward.Content.order))
        {
            var sum = reward.GetTileValueSum(free);
            if (sum <= 0)
                throw new ExceptionDefinition($"Can's find tile:{reward.Content.Id} for 0");
            var tile = reward.GetTileIndex(GetTrueRandom(sum), free);
            board[tile] = reward.Content.Id;
            free.Remove(tile);
        }
        return board;
    }

    /// <summary>A number from 0 up to, but without, the maximum. All are equally likely.</summary>
    public int GetTrueRandom(int maxValue) => random.Int(0, maxValue);
}
