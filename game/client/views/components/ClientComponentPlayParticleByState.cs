namespace Game.Components;

/// <summary>Plays particles when the entity changes to a state.</summary>
public class ClientComponentPlayParticleByState : ClientComponentByStateBase
{
    public ParticleEmitter Particles { get; set; } = null!;

    public DestroyableState State { get; set; } = DestroyableState.Destroyed;

    protected override void HandleChangeState(DestroyableState state)
    {
        if (state == State)
            Particles.Play();
    }
}
