/*
 * Indexes attributes by ID, with further maps for those that also implement IBasedAttribute or
 * IAttributeDependency, so one object can be in several maps.
 */
namespace Game.Match;

public class AttributeContainer
{
    readonly Dictionary<byte, IAttribute> _attributes = [];
    readonly Dictionary<byte, IBasedAttribute> _basedAttributes = [];
    readonly Dictionary<byte, IAttributeDependency> _dependencyAttributes = [];

    public IReadOnlyDictionary<byte, IAttribute> Attributes => _attributes;

    public IReadOnlyDictionary<byte, IBasedAttribute> BasedAttributes => _basedAttributes;

    public IReadOnlyDictionary<byte, IAttributeDependency> DependencyAttributes => _dependencyAttributes;

    /// <summary>
    /// Returns the argument under its own type, so a subclass can register and keep it in one
    /// expression. A duplicate ID throws before any map changes.
    /// </summary>
    public T AddAttribute<T>(byte id, T attribute)
        where T : IAttribute
    {
        _attributes.Add(id, attribute);
        if (attribute is IBasedAttribute based)
            _basedAttributes.Add(id, based);
        if (attribute is IAttributeDependency dependency)
            _dependencyAttributes.Add(id, dependency);
        return attribute;
    }

    /// <summary>
    /// Throws if the ID is unknown or the attribute is not a T.
    /// </summary>
    public T GetAttribute<T>(byte id)
        where T : IAttribute => (T)_attributes[id];

    public void SetAttributeValue(byte id, IAttributeValue value) => _attributes[id].AttributeValue = value;
}
