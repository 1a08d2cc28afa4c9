/*
 * Pins the conversion of power to a whole number: it cuts towards zero, so -2.9 gives -2 and not
 * -3.
 */
namespace Tests.Simulation;

public class UpgradeWeaponCalculatorTests
{
    [Theory]
    [InlineData(2.9f, 2)]
    [InlineData(-2.9f, -2)]
    [InlineData(float.PositiveInfinity, int.MinValue)]
    public void PowerLosesItsFraction(float power, int expected) => Assert.Equal(expected, UpgradeWeaponCalculator.GetPower(power));
}
