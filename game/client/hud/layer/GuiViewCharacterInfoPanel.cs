/*
 * Draws one character's plate and arrow at the screen position of a pivot in the world. Model
 * changes arrive through subscriptions that set the colours, text, bar and alpha, while Late moves
 * the whole panel. NickPlateStacker then reads IsPlateShown and PlateWidth and lifts Plate, a
 * child of the panel, so its offset doesn't disturb the tracking.
 */
namespace EngineCore.GuiSystem;

public class GuiViewCharacterInfoPanel : GuiViewShooterBase<GuiModelCharacterInfoPanel>
{
    static readonly Color _neutral = new(0.5f, 0.5f, 0.5f);

    bool _isBehindCamera;

    /// <summary>Holds the health bar and the nickname. It is lifted when another character's plate is in its place.</summary>
    public Transform Plate { get; set; } = null!;

    public Group HpBarGroup { get; set; } = null!;
    public Group NickGroup { get; set; } = null!;
    public Group ArrowGroup { get; set; } = null!;
    public Label NickLabel { get; set; } = null!;
    public ProgressBar HpBar { get; set; } = null!;
    public Image HpBarFill { get; set; } = null!;
    public Image Arrow { get; set; } = null!;

    /// <summary>
    /// Goes by alpha, so a plate that is still fading keeps its place in the stack until it is
    /// gone.
    /// </summary>
    public bool IsPlateShown => !_isBehindCamera && (HpBarGroup.Alpha > 0 || NickGroup.Alpha > 0);

    public float PlateWidth => MathF.Max(HpBar.Rectangle.Width, NickLabel.Rectangle.Width);

    // After the cameras.
    protected override int Order => 20;

    protected override void CustomInit()
    {
        // The visibility listeners below wait for an event, so both parts start hidden.
        HpBarGroup.Alpha = 0;
        NickGroup.Alpha = 0;
        SubscribeAggregator.Follow(ViewModel.Progress, ShowHealth);
        SubscribeAggregator.Follow(ViewModel.Nick, nick => NickLabel.Text = nick ?? "");
        SubscribeAggregator.Follow(ViewModel.Union, Paint);
        SubscribeAggregator.Follow(ViewModel.IsVisibleArrow, isVisible => ArrowGroup.Alpha = isVisible ? 1 : 0);
        SubscribeAggregator.ListenEvent(ViewModel.IsVisibleHpBar, (_, args) => ShowOrFade(HpBarGroup, args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.IsVisibleNick, (_, args) => ShowOrFade(NickGroup, args.Value));
    }

    protected override void CustomUninit()
    {
        World.KillTweens(HpBarGroup);
        World.KillTweens(NickGroup);
    }

    protected override void Late()
    {
        // Without a pivot or a camera the panel stays where it was last.
        if (!IsInited || !ViewModel.Pivot.Value.Exists() || ViewModel.GameCamera.Value is not { } camera)
            return;
        var pixel = camera.ToScreen(ViewModel.Pivot.Value.Position);
        _isBehindCamera = pixel.Z < 0;
        // A point behind the camera would still project to a pixel, so the panel is sent far off
        // the screen: to 9600, 5400 on a screen of 1920 by 1080.
        Transform.Position = new Vector3(_isBehindCamera ? 5 * World.Host.Screen.Size : pixel.AsVector2(), 0);
    }

    void Paint(UnionType union)
    {
        var colors = ViewModel.Definition;
        (HpBarFill.Color, HpBarFill.LowerColor, NickLabel.Color) = union switch
        {
            UnionType.Enemy => (colors.EnemyColor, colors.EnemyColorBottom, colors.EnemyColorNick),
            UnionType.Union => (colors.UnionColor, colors.UnionColorBottom, colors.UnionColorNick),
            _ => (_neutral, _neutral, Color.White),
        };
        Arrow.Color = HpBarFill.Color;
    }

    void ShowHealth(float health)
    {
        HpBar.SetProgress(health);
        // At zero health both parts fade even if the crosshair is still on the character.
        if (health > 0)
            return;
        ShowOrFade(HpBarGroup, isVisible: false);
        ShowOrFade(NickGroup, isVisible: false);
    }

    /// <summary>Fades the part out when the crosshair leaves the character, after a short delay if he is still alive.</summary>
    void ShowOrFade(Group part, bool isVisible)
    {
        // A fade still running would pull the alpha down again after it was set to 1.
        World.KillTweens(part);
        if (isVisible)
            part.Alpha = 1;
        else
            part.TweenAlpha(0, ViewModel.Definition.TimeFadeHpBar).Delay(ViewModel.Progress.Value > 0 ? ViewModel.Definition.DelayHide : 0);
    }
}
