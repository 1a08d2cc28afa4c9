/*
 * Lets a controller set off effects in the view: sounds, animation clips and particles.
 * GuiControllerComponentCustomEvent.DoEvent dispatches the model's event, and the components here
 * listen to it from CustomInit until they are unbound. Several of them can share a key, so one
 * event can start a sound and an animation together.
 */
using Core.EventSystem;
using Engine;
using Game.Core;
using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>Plays the template's sound when the model's event is raised.</summary>
public class GuiViewComponentSoundEvent : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public string SoundName { get; set; } = "";

    public SoundGroup SoundGroup { get; set; } = new();

    public string Context { get; set; } = "contextGame";

    protected override void CustomInit()
    {
        // The group is added on each binding, before an event can ask for its sound. If the world
        // has no sound manager, both calls are skipped.
        SoundManager.Of(World)?.AddSoundGroup(Context, SoundGroup);
        Listen(Model.OnEvent, (_, _) => SoundManager.Of(World)?.PlaySound(SoundName));
    }
}

public class GuiViewComponentPlayAnimation : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public IReadOnlyList<ClipPlayer> Animations { get; set; } = [];

    /// <summary>The clip to play; empty for the default clip.</summary>
    public string AnimationName { get; set; } = "";

    protected override void CustomInit() =>
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                // The name is checked when the event arrives, so a change after binding counts
                // from the next event on. An empty list of players makes the event do nothing.
                foreach (var player in Animations)
                    if (AnimationName.Length > 0)
                        player.Play(AnimationName);
                    else
                        player.Play();
            }
        );
}

public class GuiViewComponentPlayParticles : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public IReadOnlyList<ParticleEmitter> ParticleSystems { get; set; } = [];

    protected override void CustomInit() =>
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                // One event starts the emitters in list order, without waiting for one to finish
                // before the next.
                foreach (var emitter in ParticleSystems)
                    emitter.Play();
            }
        );
}
