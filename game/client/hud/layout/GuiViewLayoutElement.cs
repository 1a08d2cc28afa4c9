/*
 * Applies a GuiModelUIElement to one on-screen control and turns pointer gestures on it into the
 * model's events. CustomInit first resets the control to its template placement, then follows the
 * model's values. Stored placements are right-handed, while a bound model's position is the
 * displayed one, so the sign of X is switched wherever one becomes the other. CustomUninit
 * detaches the gestures and restores the template placement, which leaves the control ready for
 * another model.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>Moves, scales, fades and mirrors one control. While it is unbound the control stands as its template made it.</summary>
public class GuiViewLayoutElement : GuiViewShooterBase<GuiModelUIElement>
{
    public const string DefaultPanel = "Default";

    /// <summary>
    /// Reused for each gesture of this control, so a handler must read what it needs during the
    /// dispatch: the next gesture overwrites it.
    /// </summary>
    readonly LayoutElementActionArgs _args = new();

    public string ID { get; set; } = "";
    public Group Group { get; set; } = null!;

    /// <summary>Active in edit mode only.</summary>
    public PointerEvents EditModeArea { get; set; } = null!;

    public Rectangle InteractiveArea { get; set; } = null!;
    public Rectangle ViewArea { get; set; } = null!;
    public string ActionWidgetSettings { get; set; } = DefaultPanel;
    /// <summary>
    /// Whether the control stops pointers outside edit mode; in edit mode it does so regardless.
    /// </summary>
    public bool BlocksPointerByDefault { get; set; } = true;
    public ElementsOrientation CurrentOrientation { get; private set; }

    public Vector2 Position => this.Rectangle.AnchoredPosition;

    /// <summary>The placement in the template. The first call stores it, before anything has moved the control.</summary>
    public LayoutElementModel DefaultSettings => field ??= Serialize();

    /// <summary>
    /// Converts X between its right-handed and displayed forms. The same factor serves both ways,
    /// as multiplying by -1 twice restores the number.
    /// </summary>
    float Side => CurrentOrientation == ElementsOrientation.Right ? 1 : -1;

    /// <summary>The current placement, always in its right-handed form.</summary>
    public LayoutElementModel Serialize() =>
        new()
        {
            ID = ID,
            PositionX = Side * Position.X,
            PositionY = Position.Y,
            Alpha = Group.Alpha,
            ViewScale = ViewArea.LocalScale.X,
            InteractiveAreaScale = InteractiveArea.LocalScale.X,
        };

    public virtual void ChangeEditMode(bool isEditMode)
    {
        EditModeArea.Object.Active = isEditMode;
        // Editing needs the pointer even on a control that lets it through in play, or that
        // control could not be selected or dragged.
        Group.BlocksPointer = isEditMode || BlocksPointerByDefault;
    }

    /// <summary>
    /// Reflects X about the middle of the parent: a pivot or anchor at 1 goes to 0, and 0.5 stays.
    /// A second call undoes the first.
    /// </summary>
    protected static void MirrorAnchors(Rectangle rectangle)
    {
        rectangle.Pivot = rectangle.Pivot with { X = 1 - rectangle.Pivot.X };
        rectangle.AnchorMin = rectangle.AnchorMin with { X = 1 - rectangle.AnchorMin.X };
        rectangle.AnchorMax = rectangle.AnchorMax with { X = 1 - rectangle.AnchorMax.X };
    }

    protected virtual void Mirror()
    {
        MirrorAnchors(this.Rectangle);
        // Offsets count from the anchors, which have just changed sides, so the sign must change
        // too: -120 from the right edge becomes 120 from the left.
        SetPosition(Position with { X = -Position.X });
    }

    /// <summary>
    /// Both the reset and the model's value go through here, so an override that does nothing keeps
    /// the touch area at its template scale.
    /// </summary>
    protected virtual void SetInteractiveAreaScale(float scale) => InteractiveArea.LocalScale = new Vector3(scale);

    protected override void CustomInit()
    {
        var model = ViewModel;
        model.SerializeElementHandler = Serialize;
        // Must come before the model's values: it brings the control back to Right, so that the
        // first orientation received mirrors the position exactly once if it is Left.
        SetDefaultValue();
        SubscribeAggregator.Follow(model.Alpha, alpha => Group.Alpha = alpha);
        SubscribeAggregator.Follow(model.ViewScale, SetViewScale);
        // The position comes before the orientation: a new model holds the right-handed position, which the orientation then mirrors.
        SubscribeAggregator.Follow(model.Position, SetPosition);
        SubscribeAggregator.Follow(model.Orientation, SetOrientation);
        SubscribeAggregator.Follow(model.InteractiveAreaScale, SetInteractiveAreaScale);
        // The resets of alpha and the scales write to the model alone; the subscriptions above
        // then carry the value to the control.
        SubscribeAggregator.ListenEvent(model.OnDefaultAlpha, (_, _) => model.Alpha.Value = DefaultSettings.Alpha);
        SubscribeAggregator.ListenEvent(model.OnDefaultViewScale, (_, _) => model.ViewScale.Value = DefaultSettings.ViewScale);
        SubscribeAggregator.ListenEvent(
            model.OnDefaultInteractiveAreaScale,
            (_, _) => model.InteractiveAreaScale.Value = DefaultSettings.InteractiveAreaScale
        );
        SubscribeAggregator.ListenEvent(
            model.OnDefaultPosition,
            (_, _) =>
            {
                // The control moves first and the model copies it, because DefaultSettings holds
                // the right-handed X. In Left, a default X of -120 puts the control, and then the
                // model, at 120.
                SetDefaultPosition();
                model.Position.Value = Position;
            }
        );
        // These handlers are attached directly, not through SubscribeAggregator, so CustomUninit
        // has to remove them; a rebound control would otherwise raise each gesture twice.
        EditModeArea.Clicked += HandleClick;
        EditModeArea.Dragged += HandleDrag;
        EditModeArea.DragBegan += HandleStartDrag;
    }

    protected override void CustomUninit()
    {
        EditModeArea.Clicked -= HandleClick;
        EditModeArea.Dragged -= HandleDrag;
        EditModeArea.DragBegan -= HandleStartDrag;
        SetDefaultValue();
    }

    /// <summary>
    /// Changes the control and not the model. The orientation goes first, since SetDefaultPosition
    /// takes its sign from Side.
    /// </summary>
    void SetDefaultValue()
    {
        SetOrientation(ElementsOrientation.Right);
        SetDefaultPosition();
        Group.Alpha = DefaultSettings.Alpha;
        SetInteractiveAreaScale(DefaultSettings.InteractiveAreaScale);
        SetViewScale(DefaultSettings.ViewScale);
    }

    void SetDefaultPosition() => SetPosition(new Vector2(Side * DefaultSettings.PositionX, DefaultSettings.PositionY));

    void SetPosition(Vector2 position) => this.Rectangle.AnchoredPosition = position;

    void SetViewScale(float scale) => ViewArea.LocalScale = new Vector3(scale);

    void SetOrientation(ElementsOrientation orientation)
    {
        // Mirroring is a toggle, so repeating it for an unchanged orientation would throw the
        // control to the wrong side.
        if (orientation == CurrentOrientation)
            return;
        CurrentOrientation = orientation;
        Mirror();
    }

    void HandleClick(Pointer pointer) => Raise(ViewModel.OnClick, pointer);

    void HandleDrag(Pointer pointer) => Raise(ViewModel.OnDrag, pointer);

    void HandleStartDrag(Pointer pointer) => Raise(ViewModel.OnStartDrag, pointer);

    void Raise(GameEvent<LayoutElementActionArgs> gesture, Pointer pointer)
    {
        _args.Model = ViewModel;
        _args.Data = pointer;
        // The control must stand under a canvas by the time a gesture arrives.
        _args.ScaleFactor = this.Rectangle.Canvas!.ScaleFactor;
        _args.ActionWidgetSettings = ActionWidgetSettings;
        gesture.Dispatch(this, _args);
    }
}
