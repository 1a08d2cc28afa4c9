namespace Game.Match;

/// <summary>A character's health.</summary>
public sealed class CharacterAttributeContainer : AttributeContainer
{
    public CharacterAttributeContainer()
    {
        HealthBasedAttribute = AddAttribute(
            Constants.Attributes.ATTRIBUTE_HP_BASE,
            new UshortBasedAttribute(Constants.Attributes.ATTRIBUTE_HP_BASE, 0)
        );
        HealthCurrentAttribute = AddAttribute(
            Constants.Attributes.ATTRIBUTE_HP_CURRENT,
            new HealthAttribute(Constants.Attributes.ATTRIBUTE_HP_CURRENT, 0)
        );
        Fields =
        [
            ReplicatedField.Of(HealthBasedAttribute.BaseValue),
            ReplicatedField.Of(HealthBasedAttribute.Value),
            ReplicatedField.Of(HealthCurrentAttribute.Value),
        ];
    }

    /// <summary>The maximum health, as a base value and a modified value.</summary>
    public UshortBasedAttribute HealthBasedAttribute { get; }

    public UshortAttribute HealthCurrentAttribute { get; }

    /// <summary>The attribute values that are replicated with the character.</summary>
    public ReplicatedField[] Fields { get; }
}
