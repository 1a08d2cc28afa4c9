/*
 * Adds to the phase and timer the two scores, a comeback timer and two flags for a team fight.
 */
namespace Game.Match;

public sealed class ModelMatchTeamFight : ModelMatchSimple
{
    public ModelMatchTeamFight()
    {
        TeamFirstHealth = new(this);
        TeamSecondHealth = new(this);
        // The argument order is the order of the fields after timer and state, so both ends must
        // share it. The scores must be created before this call wraps them.
        Replicate(
            ReplicatedField.Of(TeamFirstHealth),
            ReplicatedField.Of(TeamSecondHealth),
            ReplicatedField.Of(ComebackTimer),
            ReplicatedField.Of(BloodBattle),
            ReplicatedField.Of(LastChance)
        );
    }

    /// <summary>The first team's remaining score.</summary>
    public NotifierProperty<ushort> TeamFirstHealth { get; }

    public NotifierProperty<ushort> TeamSecondHealth { get; }

    /// <summary>The seconds left for a comeback.</summary>
    public NotifierProperty<byte> ComebackTimer { get; } = new();

    public NotifierProperty<bool> BloodBattle { get; } = new();

    public NotifierProperty<bool> LastChance { get; } = new();
}
