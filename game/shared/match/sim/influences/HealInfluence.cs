using Game.Core;

namespace Game.Match;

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
        var max = AttributeContainer.GetAttribute<UshortAttribute>(Constants.Attributes.ATTRIBUTE_HP_BASE).Value.Value;
        Health.Value.Value = (ushort)Math.Min(max, Health.Value.Value + Process(InfluenceNames.HEAL, (ushort)healValue));
        _healTime = Time + Delay;
        Completed = --_iteration < 1 || Health.Value.Value == max;
    }
}
