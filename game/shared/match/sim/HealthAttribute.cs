namespace Game.Match;

/// <summary>Never above the maximum health of its container.</summary>
public class HealthAttribute(byte name, ushort value) : UshortAttribute(name, value), IAttributeDependency
{
    public void Update(AttributeContainer container) =>
        Value.Value = Math.Min(Value.Value, container.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_BASE).Value.Value);
}
