namespace Tests.EngineLayer;

public class DirectionTests
{
    [Theory]
    [InlineData(0, 0, 1, 0, 0)]
    [InlineData(0, 0, -1, 0, 180)]
    [InlineData(1, 0, 0, 0, 90)]
    [InlineData(0, -1, 1, 45, 0)]
    [InlineData(0, 1, 1, 315, 0)]
    public void ALookReadsBackAsPitchAndYaw(float x, float y, float z, float pitch, float yaw)
    {
        var euler = Rotations.ToEuler(Rotations.Look(new Vector3(x, y, z)));
        Assert.Equal(pitch, euler.X, pitch == 0 ? 0f : 0.001f);
        Assert.Equal(yaw, euler.Y, 0.001f);
    }

    [Fact]
    public void ALevelViewHasNoPitchHoweverItBecameLevel()
    {
        using var world = new World();
        var head = world.Create("head").Transform;
        for (var yaw = 0; yaw < 360; yaw += 7)
        {
            head.Rotation = Rotations.FromEuler(0, yaw);
            head.Turn(Vector3.UnitX, 40);
            head.Turn(Vector3.UnitX, -40);
            Assert.Equal(0, head.Euler.X);
        }
    }

    [Fact]
    public void RotationsTurnTheShortWay()
    {
        var half = Rotations.Lerp(Rotations.FromEuler(0, 350), Rotations.FromEuler(0, 10), 0.5f);
        Assert.Equal(0, Rotations.ToEuler(half).Y, 0.001f);
        Assert.Equal(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Rotations.FromEuler(0, 0, 90)), new Near(1e-4f));
    }

    [Fact]
    public void NearlyNothingHasNoDirection()
    {
        var speck = new Vector3(0, 1e-6f, 0);
        Assert.Equal((Vector3.Zero, Vector2.Zero), (Vectors.Normalize(speck), Vectors.Normalize(new Vector2(speck.X, speck.Y))));
        Assert.Equal(Vector3.UnitY, Vectors.Normalize(speck * 100));
        Assert.Equal((0f, 90f), (Vectors.Angle(Vector3.Zero, Vector3.UnitX), Vectors.Angle(speck, Vector3.UnitX)));
        Assert.Equal(Quaternion.Identity, Rotations.Look(speck));
    }
}
