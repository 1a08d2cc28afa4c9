/*
 * Heals in portions half a second or slightly more apart, passing each through the container first
 * so that other influences can change it.
 */
namespace Game.Match;

/// <summary>Heals over time, for a number of iterations or until health is full.</summary>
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
        var max = AttributeContainer.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_BASE).Value.Value;
        Health.Value.Value = (ushort)Math.Min(max, Health.Value.Value + Process(InfluenceNames.HEAL, (ushort)healValue));
        _healTime = Time + Delay;
        // Counts down after healing: 3 iterations heal three times, and 0 still heals once.
        // Reaching the maximum ends it early.
        Completed = --_iteration < 1 || Health.Value.Value == max;
    }
}
