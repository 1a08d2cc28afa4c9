/*
 * Checks how rewards are spread over a board of tiles: they are placed by ascending `order`, each
 * on a tile that is still free, drawn by the reward's tile weights. Both tests build their
 * calculator through Create, which also initializes it.
 */
namespace Tests.Shop;

public class RewardTilesCalculatorTests
{
    [Fact]
    public void ARewardLandsOnAFreeTileByItsWeights()
    {
        var calculator = Create(
            new()
            {
                Id = "second",
                order = 2,
                tile1 = 1,
                tile2 = 1,
            },
            new()
            {
                Id = "first",
                order = 1,
                tile1 = 3,
                tile2 = 1,
            }
        );
        var boards = Enumerable
            .Range(0, 4000)
            .Select(_ => string.Join(",", calculator.GenerateTiles("")))
            .CountBy(board => board)
            .ToDictionary();
        // `first` takes the first tile in 3 of 4 draws and `second` gets the other one, so there
        // are two layouts, and this one is expected 4000 * 3 / 4 = 3000 times. The tolerance of
        // 110 is about four standard deviations of 27.4.
        Assert.Equal(2, boards.Count);
        Assert.Equal(3000, boards["first,second,,,,,,,"], 110.0);
    }

    [Fact]
    public void ARewardWithoutAPlaceIsAnError()
    {
        Assert.Equal(
            "Item:a not have randomPoints index:0-1",
            Fails(() =>
                Create(
                    new DefinitionTileReward
                    {
                        Id = "a",
                        order = 9,
                        tile2 = 1,
                    }
                )
            )
        );
        // Both rewards have a weight for the first tile alone. Create accepts that; generating
        // fails once `a` has taken the tile.
        var crowded = Create(
            new()
            {
                Id = "a",
                order = 1,
                tile1 = 1,
            },
            new()
            {
                Id = "b",
                order = 2,
                tile1 = 1,
            }
        );
        Assert.Equal("Can's find tile:b for 0", Fails(() => crowded.GenerateTiles("")));

        static string Fails(Action action) => Assert.Throws<ExceptionDefinition>(action).Message;
    }

    static RewardTilesCalculator Create(params List<DefinitionTileReward> rewards)
    {
        var calculator = new RewardTilesCalculator(new() { rewardsPool = rewards }, new(3));
        calculator.Initialize();
        return calculator;
    }
}
