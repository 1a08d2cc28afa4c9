/*
 * Registers a sound group under its context when the view binds, then plays the named sound on
 * each event.
 */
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
        // If the world has no sound manager, both registering and playing are skipped silently.
        SoundManager.Of(World)?.AddSoundGroup(Context, SoundGroup);
        Listen(Model.OnEvent, (_, _) => SoundManager.Of(World)?.PlaySound(SoundName));
    }
}
