/*
 * Checks that current health follows a lowered maximum, held here under key 1, only when the
 * dependencies are updated, not when the value is set.
 */
namespace Tests.Simulation;

public class AttributeTests
{
    [Fact]
    public void HealthFollowsItsMaximumDown()
    {
        CharacterAttributeContainer attributes = new();
        attributes.SetAttributeValue(1, new UshortAttributeValue(150));
        attributes.HealthCurrentAttribute.Value.Value = 150;
        attributes.SetAttributeValue(1, new UshortAttributeValue(100));
        Assert.Equal(150, attributes.HealthCurrentAttribute.Value.Value);

        foreach (var dependency in attributes.DependencyAttributes.Values)
            dependency.Update(attributes);

        Assert.Equal(100, attributes.HealthCurrentAttribute.Value.Value);
        Assert.Equal(1, Assert.Single(attributes.BasedAttributes).Key);
        // Key 1 already holds a ushort value, so a float for it must fail.
        Assert.Throws<InvalidCastException>(() => attributes.SetAttributeValue(1, new FloatAttributeValue(1)));
    }
}
