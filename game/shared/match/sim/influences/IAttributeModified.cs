namespace Game.Match;

/// <summary>Changes the value of an attribute for as long as it lasts.</summary>
public interface IAttributeModified
{
    byte AttributeModified { get; }

    IAttributeValue ModifyAttribute(byte attributeId, IAttributeValue value);

    /// <summary>Raised when the modification has changed and must be recalculated.</summary>
    event Action<IInfluence>? OnUpdateRequest;
}
