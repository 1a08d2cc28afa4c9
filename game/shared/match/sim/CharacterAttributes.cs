/*
 * Offers one number in two ways: typed code uses the NotifierProperty itself, while code that
 * knows only IAttribute reads and writes it wrapped in a record of the matching type. Both ways
 * reach the same property, so neither can get out of step with the other.
 */
namespace Game.Match;

public interface IAttributeValue;

public readonly record struct UshortAttributeValue(ushort Value) : IAttributeValue;

public readonly record struct FloatAttributeValue(float Value) : IAttributeValue;

public interface IAttribute
{
    byte Name { get; }

    /// <summary>The value. The setter accepts only the type that the getter returns.</summary>
    IAttributeValue AttributeValue { get; set; }
}

/// <summary>An attribute with a base value that influences modify.</summary>
public interface IBasedAttribute
{
    IAttributeValue AttributeBaseValue { get; }
}

/// <summary>An attribute that depends on other attributes of its container.</summary>
public interface IAttributeDependency
{
    void Update(AttributeContainer container);
}

public class UshortAttribute(byte name, ushort value) : IAttribute
{
    public NotifierProperty<ushort> Value { get; } = new(value);

    public byte Name => name;

    public IAttributeValue AttributeValue
    {
        get => new UshortAttributeValue(Value.Value);
        // The cast throws for null or a FloatAttributeValue before the property is touched.
        set => Value.Value = ((UshortAttributeValue)value).Value;
    }
}

public class UshortBasedAttribute(byte name, ushort value) : UshortAttribute(name, value), IBasedAttribute
{
    /// <summary>
    /// Starts equal to Value but is a separate property, so writing one leaves the other alone.
    /// ControllerCharacter.CustomInit therefore sets both to the definition's health.
    /// </summary>
    public NotifierProperty<ushort> BaseValue { get; } = new(value);

    public IAttributeValue AttributeBaseValue => new UshortAttributeValue(BaseValue.Value);
}

public class FloatAttribute(byte name, float value) : IAttribute
{
    public NotifierProperty<float> Value { get; } = new(value);

    public byte Name => name;

    public IAttributeValue AttributeValue
    {
        get => new FloatAttributeValue(Value.Value);
        set => Value.Value = ((FloatAttributeValue)value).Value;
    }
}
