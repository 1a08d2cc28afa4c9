/*
 * Changes the health of whoever owns the attributes: damage, shield, boost of the maximum and
 * healing over time. Setup hands an influence its two containers and has to come before Enter;
 * SetTime supplies the clock that Execute reads. Damage and healing do not apply their raw amount
 * but first send it through the influence container, where a processed influence such as the
 * shield can lower it. An influence that has done its work says so by setting Completed.
 */
using Game.Core;

namespace Game.Match;

public abstract class BaseInfluence : IInfluence
{
    public bool Completed { get; protected set; }

    protected AttributeContainer AttributeContainer { get; private set; } = null!;

    protected InfluenceContainer InfluenceContainer { get; private set; } = null!;

    /// <summary>Seconds since it was added.</summary>
    protected float Time { get; private set; }

    protected float DeltaTime { get; private set; }

    /// <summary>
    /// Looked up at each use, and only possible after Setup.
    /// </summary>
    protected UshortAttribute Health => AttributeContainer.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_CURRENT);

    public void Setup(AttributeContainer attributeContainer, InfluenceContainer influenceContainer) =>
        (AttributeContainer, InfluenceContainer) = (attributeContainer, influenceContainer);

    public virtual void Enter() { }

    public virtual void Exit() { }

    public virtual void Execute() { }

    public void SetTime(float time, float deltaTime) => (Time, DeltaTime) = (time, deltaTime);

    /// <summary>What the other influences leave of a value.</summary>
    protected ushort Process(byte influenceName, ushort value) =>
        ((UshortAttributeValue)InfluenceContainer.CalculateProcess(influenceName, new UshortAttributeValue(value))).Value;
}

/// <summary>One hit.</summary>
public class NonOptimizedDamageInfluence(ushort damage) : BaseInfluence
{
    public override void Enter()
    {
        // The subtraction is done in int, so it may fall below zero before it is cut off: 30
        // health less 50 damage gives -20, which becomes 0 instead of wrapping round to a huge
        // ushort.
        Health.Value.Value = (ushort)Math.Max(Health.Value.Value - Process(InfluenceNames.DAMAGE, damage), 0);
        Completed = true;
    }
}

/// <summary>Takes damage until it breaks.</summary>
public class ShieldInfluence(int shield) : BaseInfluence, IInfluenceProcessed
{
    int _shield = shield;

    public IAttributeValue CalculateProcess(byte influenceName, IAttributeValue value)
    {
        // Other kinds of value, such as healing, pass unchanged, and so does damage once the
        // shield is broken.
        if (influenceName != InfluenceNames.DAMAGE || Completed)
            return value;
        var damage = ((UshortAttributeValue)value).Value;
        // A shield of 100 hit by 30 keeps 70 and lets nothing through. One of 20 hit by 50 breaks
        // and lets 30 through. Damage equal to the shield breaks it too, but lets 0 through.
        if (_shield > damage)
        {
            _shield -= damage;
            return new UshortAttributeValue(0);
        }
        Completed = true;
        return new UshortAttributeValue((ushort)(damage - _shield));
    }
}

/// <summary>Raises the maximum health until it is removed.</summary>
public class BoostHpInfluence(int additionalPercent) : BaseInfluence, IAttributeModified
{
    event Action<IInfluence>? IAttributeModified.OnUpdateRequest
    {
        // The boost stays the same.
        add { }
        remove { }
    }

    public byte AttributeModified => Constants.Attributes.ATTRIBUTE_HP_BASE;

    public IAttributeValue ModifyAttribute(byte attributeId, IAttributeValue value)
    {
        var plain = ((UshortAttributeValue)value).Value;
        // Multiplies before it divides, and the division drops the fraction: 105 with 15 percent
        // gains 1575 / 100 = 15 and becomes 120. The clamp keeps the result within a ushort.
        return new UshortAttributeValue((ushort)Math.Clamp(plain + plain * additionalPercent / 100, 0, ushort.MaxValue));
    }
}

/// <summary>Heals a little again and again, until it has done so often enough or nothing is left to heal.</summary>
public class HealInfluence(int healValue, int iteration) : BaseInfluence
{
    const float Delay = 0.5f;

    float _healTime;
    int _iteration = iteration;

    public override void Enter() => _healTime = Time + Delay;

    public override void Execute()
    {
        if (Completed || Time <= _healTime)
            return;
        var most = AttributeContainer.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_BASE).Value.Value;
        // Never goes above the maximum, which is read anew for each pulse: at 95 of 100, a pulse
        // of 10 gives 100.
        Health.Value.Value = (ushort)Math.Min(most, Health.Value.Value + Process(InfluenceNames.HEAL, (ushort)healValue));
        // Counted from this pulse and not from when it was due, so a late step delays the
        // following pulses and does not bunch them.
        _healTime = Time + Delay;
        // An iteration of 3 gives at most three pulses; 1 or less still gives one, because the
        // count is checked after healing.
        Completed = --_iteration < 1 || Health.Value.Value == most;
    }
}
