namespace Game.Match;

/// <summary>Raises the maximum health until it is removed.</summary>
public class BoostHpInfluence(int additionalPercent) : BaseInfluence, IAttributeModified
{
    event Action<IInfluence>? IAttributeModified.OnUpdateRequest
    {
        // The boost never changes, so this event is never raised.
        add { }
        remove { }
    }

    public byte AttributeModified => Constants.Attributes.ATTRIBUTE_HP_BASE;

    public IAttributeValue ModifyAttribute(byte attributeId, IAttributeValue value)
    {
        var plain = ((UshortAttributeValue)value).Value;
        return new UshortAttributeValue((ushort)Math.Clamp(plain + plain * additionalPercent / 100, 0, ushort.MaxValue));
    }
}
