/*
 * Absorbs the damage that the container passes through it and lets the excess of the breaking hit
 * through.
 */
namespace Game.Match;

/// <summary>Takes damage until it breaks.</summary>
public class ShieldInfluence(int shield) : BaseInfluence, IInfluenceProcessed
{
    int _shield = shield;

    public IAttributeValue CalculateProcess(byte influenceName, IAttributeValue value)
    {
        if (influenceName != InfluenceNames.DAMAGE || Completed)
            return value;
        var damage = ((UshortAttributeValue)value).Value;
        // With 50 left, a hit of 30 leaves 20, and a second one breaks the shield and lets 10
        // through.
        if (_shield > damage)
        {
            _shield -= damage;
            return new UshortAttributeValue(0);
        }
        Completed = true;
        return new UshortAttributeValue((ushort)(damage - _shield));
    }
}
