/*
 * Fills the row with the victim's name and the contribution figure, and lets it pop up from almost
 * nothing to full size.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>The victim of the player's own kill, and the player's share of the damage.</summary>
public class ViewKillingRowWithContribution : ViewKillingInfoRow
{
    public Label LabelName { get; set; } = null!;
    public Label LabelContribution { get; set; } = null!;

    public override void Init(GUIKillingInfo info)
    {
        base.Init(info);
        var animation = Config.KillingRowContributionAnimationConfig;
        // Stops a tween left from the row's previous use, which would otherwise fight the new one
        // over the scale.
        World.KillTweens(Transform);
        Transform.LocalScale = new Vector3(0.001f);
        Transform.TweenScale(Vector3.One, animation.Duration).ConfigureAnimateConfig(animation);
        LabelName.Text = info.DeadPlayer.Name;
        LabelContribution.Text = $"{info.Contribution}";
    }
}
