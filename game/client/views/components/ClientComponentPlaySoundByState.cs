namespace Game.Components;

/// <summary>Plays a sound when the entity changes to a state.</summary>
public class ClientComponentPlaySoundByState : ClientComponentByStateBase
{
    public ClientComponentSounds SoundComponent { get; set; } = null!;

    public string SoundName { get; set; } = "";

    public DestroyableState State { get; set; } = DestroyableState.Destroyed;

    protected override void HandleChangeState(DestroyableState state)
    {
        if (state == State)
            SoundComponent.PlaySound(SoundName);
    }
}
