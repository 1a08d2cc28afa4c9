/*
 * Adds both teams' remaining scores to the phase and timer of the base, which come before them in
 * full and delta forms alike.
 */
namespace Game.Match;

public sealed class ModelMatchCapturePoint : ModelMatchSimple
{
    public ModelMatchCapturePoint()
    {
        TeamFirstHealth = new(this);
        TeamSecondHealth = new(this);
        Replicate(ReplicatedField.Of(TeamFirstHealth), ReplicatedField.Of(TeamSecondHealth));
    }

    /// <summary>The first team's remaining score.</summary>
    public NotifierProperty<ushort> TeamFirstHealth { get; }

    public NotifierProperty<ushort> TeamSecondHealth { get; }
}
