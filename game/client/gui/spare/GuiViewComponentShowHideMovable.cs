/*
 * Places Target at once on initialisation and moves it with a tween when the flag changes later.
 */
namespace EngineCore.GuiSystem;

/// <summary>Slides an element between two places.</summary>
public class GuiViewComponentShowHideMovable : GuiViewComponentBase<ModelComponentBool>
{
    public Rectangle Target { get; set; } = null!;

    public Rectangle ShowPosition { get; set; } = null!;

    public Rectangle HidePosition { get; set; } = null!;

    public float Duration { get; set; } = HouseStyle.Motion;

    public EaseType Ease { get; set; } = EaseType.QuadOut;

    public bool Invert { get; set; }

    /// <summary>
    /// Invert swaps the places: true ^ true is false, which gives HidePosition.
    /// </summary>
    Rectangle Wanted => Model.Value.Value ^ Invert ? ShowPosition : HidePosition;

    protected override void CustomInit()
    {
        Target.AnchoredPosition3 = Wanted.AnchoredPosition3;
        Listen(
            Model.Value.OnValueChanged,
            (_, _) =>
            {
                // Stops a move still under way, so that two tweens do not pull Target to different
                // places.
                World.KillTweens(Target);
                Target.TweenAnchoredPosition(Wanted.AnchoredPosition3, Duration).Ease(Ease);
            }
        );
    }

    /// <summary>
    /// Keeps a running tween from moving Target after the component is released.
    /// </summary>
    protected override void CustomUninit() => World.KillTweens(Target);
}
