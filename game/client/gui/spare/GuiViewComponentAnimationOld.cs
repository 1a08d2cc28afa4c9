namespace EngineCore.GuiSystem;

/// <summary>Plays a clip from its beginning when the model's event is raised.</summary>
public class GuiViewComponentAnimationOld : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public ClipPlayer Animation { get; set; } = null!;

    /// <summary>The clip to play; empty for the default clip.</summary>
    public string AnimationName { get; set; } = "";

    public void Play()
    {
        if (AnimationName.Length > 0)
            Animation.Play(AnimationName);
        else
            PlayDefault();
    }

    public void PlayDefault() => Animation.Play();

    public void Stop() => Animation.Stop();

    protected override void CustomInit() => Listen(Model.OnEvent, (_, _) => Play());
}
