/*
 * Pins how a 2D direction is squeezed into two signed bytes, where 127 stands for 1, and how it is
 * read back and limited in length.
 */
using static Tests.Replication.Wire;

namespace Tests.Replication;

public class DirectionTests
{
    /// <summary>
    /// A vector longer than 1 is scaled to length 1 first: (3, 4) becomes (0.6, 0.8), times 127
    /// gives 76.2 and 101.6, rounded to 76 and 102. The shorter (0.3, 0.4) keeps its length and
    /// gives 38 and 51.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(0.3f, 0.4f, 38, 51)]
    [InlineData(3, 4, 76, 102)]
    [InlineData(1, 1, 90, 90)]
    [InlineData(-5, 0, -127, 0)]
    public void OnlyLongVectorsAreShortened(float x, float y, int xByte, int yByte)
    {
        ExactNormalizedVector2 direction = new(new Vector2(x, y));

        Assert.Equal((xByte, yByte), (direction.xByte, direction.yByte));
        Assert.Equal(direction, new(direction.Vector));
        Assert.Equal(direction, Reader(Hex(writer => writer.Write(direction))).ReadExactNormalizedVector2());
    }

    [Fact]
    public void TheByteThatNobodyWritesCountsAsItsNeighbour()
    {
        // 80 is -128 as a signed byte and is read as -127, so the component stays at -1.
        var direction = Reader("8081").ReadExactNormalizedVector2();

        Assert.Equal(new(-127, -127), direction);
        Assert.Equal(-Vector2.One, direction.Vector);
    }

    /// <summary>
    /// The limit of 0.5 turns length 1 into 63.5, rounded to 64, while 0.2 is below it and stays
    /// 25.
    /// </summary>
    [Theory]
    [InlineData(1, 64)]
    [InlineData(0.2f, 25)]
    public void ADirectionCanBeLimited(float length, int xByte) =>
        Assert.Equal(xByte, new ExactNormalizedVector2(new Vector2(length, 0)).ClampMagnitude(0.5f).xByte);
}
