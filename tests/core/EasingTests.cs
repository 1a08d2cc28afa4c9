/*
 * Checks the easing functions that Ease.GetFunc returns for the values of EaseType. The first test
 * covers the ends of each curve, the theory covers points between them, and the last one a value
 * without a curve.
 */
namespace Tests.Core;

public class EasingTests
{
    [Fact]
    public void EveryCurveRunsFromStartToEnd()
    {
        // Adding or removing a curve fails here first, a reminder to look at the points below as
        // well.
        Assert.Equal(28, Enum.GetValues<EaseType>().Length);
        Assert.All(
            Enum.GetValues<EaseType>(),
            type =>
            {
                var curve = Ease.GetFunc(type);
                Assert.Equal((0f, 1f), (MathF.Round(curve(0), 6), MathF.Round(curve(1), 6)));
            }
        );
    }

    /// <summary>
    /// QuadInOut gives 2 * 0.25² = 0.125 at a quarter and 1 - 0.125 at three quarters. The Back and
    /// Elastic curves may leave the range from 0 to 1, so results must not be clamped.
    /// </summary>
    [Theory]
    [InlineData(EaseType.QuadInOut, 0.25f, 0.125f)]
    [InlineData(EaseType.QuadInOut, 0.75f, 0.875f)]
    [InlineData(EaseType.QuartOut, 0.5f, 0.9375f)]
    [InlineData(EaseType.SineInOut, 0.5f, 0.5f)]
    [InlineData(EaseType.ExpoIn, 0.5f, 0.03125f)]
    [InlineData(EaseType.CircInOut, 0.5f, 0.5f)]
    [InlineData(EaseType.BackIn, 0.5f, -0.0876975f)]
    [InlineData(EaseType.BackInOut, 0.25f, -0.0996818f)]
    [InlineData(EaseType.BackInOut, 0.75f, 1.0996818f)]
    [InlineData(EaseType.ElasticOut, 0.5f, 1.015625f)]
    [InlineData(EaseType.ElasticInOut, 0.75f, 0.9880306f)]
    [InlineData(EaseType.BounceOut, 0.5f, 0.765625f)]
    [InlineData(EaseType.BounceOut, 0.8f, 0.94f)]
    [InlineData(EaseType.BounceInOut, 0.25f, 0.1171875f)]
    public void CurvesPassTheirPoints(EaseType type, float x, float y) => Assert.Equal(y, Ease.GetFunc(type)(x), 1e-6f);

    /// <summary>
    /// The first test gets a curve for each named value, so 10 has no name and appears as a number
    /// in the message.
    /// </summary>
    [Fact]
    public void AGapInTheTableIsRefused() =>
        Assert.Equal("Unsupported EaseType: [10]", Assert.Throws<NotSupportedException>(() => Ease.GetFunc((EaseType)10)).Message);
}
