/*
 * Connects parts of a GUI template with component models, in both directions. Clicks and mediator
 * events travel from the view to the model's OnEvent, where a controller can hear them; sounds,
 * clips and particles are started when the model's OnEvent fires. The links are made in
 * CustomInit, and only the button clicks are unhooked by hand in CustomUninit.
 */
using Core.EventSystem;
using Engine;
using Game.Core;
using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>Tells the controller that one of its buttons was clicked.</summary>
public class GuiViewComponentClicked : GuiViewComponentBase<ModelComponentClicked>
{
    public IReadOnlyList<Button> Buttons { get; set; } = [];

    protected override void CustomInit()
    {
        foreach (var button in Buttons)
            button.Clicked += DispatchEvent;
    }

    protected override void CustomUninit()
    {
        // Works on the list as it is now: a button taken out of Buttons since CustomInit would
        // keep its handler.
        foreach (var button in Buttons)
            button.Clicked -= DispatchEvent;
    }

    public virtual void DispatchEvent()
    {
        // A click can arrive while no model is bound; it is then logged and dropped instead of
        // failing on Model.
        if (IsBound)
            Model.OnEvent.Dispatch(this, GameEventArgs.Empty);
        else
            World.Host.Console.Error($"{GetType().Name}. ID: '{ID}' model is null. Maybe not inited", Object);
    }
}

/// <summary>Lets the components of one template speak to each other.</summary>
public class ComponentEventMediator : Component
{
    public GameEvent<GameEventArgs> OnEvent { get; } = new();
}

/// <summary>Tells the controller what another component of the template said.</summary>
public class GuiViewComponentClickOverrideWithMediator : GuiViewComponentBase<ModelComponentClicked>
{
    public ComponentEventMediator EventMediator { get; set; } = null!;

    /// <summary>
    /// The arguments pass through unchanged, but the sender becomes this component.
    /// </summary>
    protected override void CustomInit() => Listen(EventMediator.OnEvent, (_, args) => Model.OnEvent.Dispatch(this, args));
}

/// <summary>Plays a sound that the template brings along.</summary>
public class GuiViewComponentSoundEvent : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public string SoundName { get; set; } = "";

    public SoundGroup SoundGroup { get; set; } = new();

    public string Context { get; set; } = "contextGame";

    protected override void CustomInit()
    {
        // The group is registered before the first event can ask for one of its sounds. In a world
        // without a sound manager both calls do nothing.
        SoundManager.Of(World)?.AddSoundGroup(Context, SoundGroup);
        Listen(Model.OnEvent, (_, _) => SoundManager.Of(World)?.PlaySound(SoundName));
    }
}

public class GuiViewComponentPlayAnimation : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public IReadOnlyList<ClipPlayer> Animations { get; set; } = [];

    /// <summary>Empty for each player's default clip.</summary>
    public string AnimationName { get; set; } = "";

    /// <summary>
    /// Clips and name are read when the event fires, so changes made after binding still count.
    /// </summary>
    protected override void CustomInit() => Listen(Model.OnEvent, (_, _) =>
    {
        foreach (var player in Animations)
            if (AnimationName.Length > 0)
                player.Play(AnimationName);
            else
                player.Play();
    });
}

/// <summary>
/// Calls Play on its emitters at each event; it neither stops nor clears them first.
/// </summary>
public class GuiViewComponentPlayParticles : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public IReadOnlyList<ParticleEmitter> ParticleSystems { get; set; } = [];

    protected override void CustomInit() => Listen(Model.OnEvent, (_, _) =>
    {
        foreach (var emitter in ParticleSystems)
            emitter.Play();
    });
}
