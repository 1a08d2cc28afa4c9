/*
 * Takes health once, on entry, after shields and other influences have changed the damage.
 */
namespace Game.Match;

/// <summary>Deals damage once.</summary>
public class NonOptimizedDamageInfluence(ushort damage) : BaseInfluence
{
    public override void Enter()
    {
        // Limited before the cast, so 10 health minus 30 gives 0 and doesn't wrap round.
        Health.Value.Value = (ushort)Math.Max(Health.Value.Value - Process(InfluenceNames.DAMAGE, damage), 0);
        Completed = true;
    }
}
