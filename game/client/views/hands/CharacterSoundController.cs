/*
 * Walk runs once a frame and counts a timer down at a rate set by the move force; each time it
 * passes below zero, a random step sound for the level's ground is played. The change handler
 * resets the same timer when the force drops below LowSpeed. Init must run first, since it picks
 * the sounds, registers their group and starts both; Uninit drops the subscription and shuts down
 * the process aggregator.
 */
using Game.Sound;

namespace Client.Views;

/// <summary>Between the two deflections of the move control, the steps go from the low rate to the top rate (steps a second).</summary>
public record InterpolationSpeedStepSoundSettings(float LowSpeed, float TopSpeed, float LowTimerSpeed, float TopTimerSpeed);

/// <summary>Plays the player's own steps.</summary>
public class CharacterSoundController : Component
{
    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly SoundManager _soundManager = null!;

    readonly SubscribeAggregator _subscribeAggregator = new();

    /// <summary>The part of a step that is left until the next one is heard.</summary>
    float _currentTimer;

    public SoundGroupContainer SoundGroupContainer { get; set; } = null!;

    /// <summary>The footstep sounds on this level's ground.</summary>
    public string[] StepsSounds { get; private set; } = [];

    public InterpolationSpeedStepSoundSettings StepSoundSettings { get; set; } = new(0.2f, 1, 1.5f, 3.2f);

    public void Init(ModelClientMyCharacter model, MovableCharacterComponent movable)
    {
        _currentTimer = 0;
        // A level without a LevelGround sounds like concrete. PlayStep picks from the names with
        // this prefix, so the group needs at least one.
        var ground = "step" + (World.Find<LevelGround>()?.Steps ?? LevelGround.Concrete);
        StepsSounds =
        [
            .. SoundGroupContainer
                .Group.Select(sound => sound.Info.SoundName)
                .Where(name => name.StartsWith(ground, StringComparison.Ordinal)),
        ];
        _soundManager.AddSoundGroup(SoundGroupContainer.GameContext, SoundGroupContainer.Group);
        _processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(() => Walk(model.MoveForce.Value, movable)));
        _subscribeAggregator.ListenEvent(model.MoveForce, HandleChangeMoveForce);
    }

    public void Uninit()
    {
        _subscribeAggregator.Unsubscribe();
        _processAggregator?.Uninit();
    }

    public void PlayStep() => _soundManager.PlaySoundAtFirstAndFollow(StepsSounds[World.Host.Random.Int(0, StepsSounds.Length)], this);

    void Walk(float force, MovableCharacterComponent movable)
    {
        var settings = StepSoundSettings;
        if (force < settings.LowSpeed || !movable.IsGrounded)
            return;
        var speed = float.Lerp(settings.LowSpeed, settings.TopSpeed, force);
        // With the default settings a force of 0.5 gives a speed of 0.6 and so 1.5 + 1.7 * 0.6 =
        // 2.52 steps a second.
        _currentTimer -= float.Lerp(settings.LowTimerSpeed, settings.TopTimerSpeed, Math.Clamp(speed, 0, 1)) * World.FrameTime;
        if (_currentTimer >= 0)
            return;
        // Adding one instead of setting one keeps the overshoot, so the rhythm doesn't depend on
        // the frame rate: -0.03 becomes 0.97.
        _currentTimer++;
        PlayStep();
    }

    void HandleChangeMoveForce(object sender, GenericEventArg<float> force)
    {
        // From zero, the first frame of the next walk on the ground plays a step at once.
        if (force.Value < StepSoundSettings.LowSpeed)
            _currentTimer = 0;
    }
}
