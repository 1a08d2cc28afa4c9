/*
 * Plays the same clip on each player in Animations when the model's event is raised.
 */
namespace EngineCore.GuiSystem;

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
                // The players and the clip name are read at each event, so a change made after
                // CustomInit counts from the next one.
                foreach (var player in Animations)
                    if (AnimationName.Length > 0)
                        player.Play(AnimationName);
                    else
                        player.Play();
            }
        );
}
