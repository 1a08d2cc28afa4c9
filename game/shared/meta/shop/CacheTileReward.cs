namespace ApplicationSystems.DataModels;

/// <summary>A reward with its weights by tile number.</summary>
public sealed class CacheTileReward(DefinitionTileReward row)
{
    public DefinitionTileReward Content { get; } = row;
    public IReadOnlyList<int> TileValue { get; } =
    [row.tile1, row.tile2, row.tile3, row.tile4, row.tile5, row.tile6, row.tile7, row.tile8, row.tile9];

    public int GetTileValueSum(IEnumerable<int> tiles) => tiles.Sum(tile => TileValue[tile]);

    /// <summary>The first of the tiles at which the running sum of the weights exceeds the value.</summary>
    public int GetTileIndex(int value, IEnumerable<int> tiles)
    {
        var sum = 0;
        foreach (var tile in tiles)
        {
            sum += TileValue[tile];
            if (sum > value)
                return tile;
        }
        throw new ArgumentOutOfRangeException(nameof(value));
    }
}
