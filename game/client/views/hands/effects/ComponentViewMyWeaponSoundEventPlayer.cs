using Game.Sound;

namespace Client.Views;

public record EventSoundInfo(string SoundName, string EventName);

/// <summary>Plays the sounds that the clips of the hands call for: magazine out, bolt back.</summary>
public class ComponentViewMyWeaponSoundEventPlayer : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public EventSoundInfo[] Sounds { get; set; } = [];

    protected override void CustomInit() =>
        SubscribeAggregator.ListenEvent(Hand.CurrentHandAnimationSettings.AnimationEvents.OnReceiveEvent, HandleEvent);

    void HandleEvent(object sender, GenericEventArg<string> args)
    {
        foreach (var sound in Sounds)
            if (sound.EventName == args.Value)
                _soundManager.PlaySoundAndFollow(sound.SoundName, this);
    }
}
