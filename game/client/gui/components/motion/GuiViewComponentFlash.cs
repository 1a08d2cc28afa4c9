/*
 * Fades a group in on an event and out again after a delay, using two tweens on the same group.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows a group for a while each time its event is raised.</summary>
public class GuiViewComponentFlash : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public Group Group { get; set; } = null!;

    public float Seconds { get; set; } = 2;

    protected override void CustomInit()
    {
        Group.Alpha = 0;
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                // Also removes the fade-out still waiting from an earlier event, which would
                // otherwise hide the group too soon.
                World.KillTweens(Group);
                Group.TweenAlpha(1, HouseStyle.Answer);
                Group.TweenAlpha(0, HouseStyle.Motion).Delay(Seconds);
            }
        );
    }

    protected override void CustomUninit() => World.KillTweens(Group);
}
