/*
 * Checks how shields, damage, healing and a boost of the maximum change a character's health. The
 * constructor sets maximum and current health to 100 in an attribute container that the influence
 * container works on. Tests add influences, let time pass with Execute where they need it, and
 * read the result from the attributes.
 */
namespace Tests.Simulation;

public class InfluenceTests
{
    readonly CharacterAttributeContainer _attributes = new();
    readonly InfluenceContainer _influences;

    public InfluenceTests()
    {
        _influences = new(_attributes);
        MaxHealth.BaseValue.Value = MaxHealth.Value.Value = Health.Value.Value = 100;
    }

    UshortBasedAttribute MaxHealth => _attributes.HealthBasedAttribute;

    UshortAttribute Health => _attributes.HealthCurrentAttribute;

    void Damage(int value) => _influences.AddInfluence(new NonOptimizedDamageInfluence((ushort)value));

    /// <summary>
    /// The shield is used up before health. With 30 and 20, the second hit meets a shield of 10, so
    /// health drops to 90. The last case shows that health stops at 0 and does not wrap around.
    /// </summary>
    [Theory]
    [InlineData(30, 20, 100, 90)]
    [InlineData(30, 30, 100, 70)] // breaks, but absorbs all of the damage
    [InlineData(30, 50, 80, 30)]
    [InlineData(0, 200, 0, 0)]
    public void AShieldTakesDamageUntilItBreaks(int shield, int damage, int left, int leftAfterSecond)
    {
        _influences.AddInfluence(new ShieldInfluence(shield));
        Damage(damage);
        Assert.Equal(left, Health.Value.Value);
        Damage(damage);
        Assert.Equal(leftAfterSecond, Health.Value.Value);
    }

    [Fact]
    public void HealingGoesOnUntilItsStepsAreOverOrNothingIsLeftToHeal()
    {
        Health.Value.Value = 50;
        _influences.AddInfluence(new HealInfluence(10, 3));
        for (var i = 0; i < 30; i++)
            _influences.Execute(0.1f);
        Assert.Equal(80, Health.Value.Value);

        // Two steps of 15 would lead from 80 to 110, so the healing must stop at the maximum of
        // 100.
        _influences.AddInfluence(new HealInfluence(15, 9));
        for (var i = 0; i < 30; i++)
            _influences.Execute(0.1f);
        Assert.Equal(100, Health.Value.Value);
        // The healing has ended, so later damage stays.
        Damage(40);
        for (var i = 0; i < 30; i++)
            _influences.Execute(0.1f);
        Assert.Equal(60, Health.Value.Value);
    }

    [Fact]
    public void ABoostRaisesTheMaximumWhileItLasts()
    {
        var boost = _influences.AddInfluence(new BoostHpInfluence(50));
        Assert.Equal((150, 100), (MaxHealth.Value.Value, Health.Value.Value));
        Health.Value.Value = 140;
        _influences.RemoveInfluence(boost);
        // The second removal must change nothing. Taking the 50 off again would leave a maximum of
        // 50.
        _influences.RemoveInfluence(boost);
        Assert.Equal((100, 100), (MaxHealth.Value.Value, Health.Value.Value));
    }
}
