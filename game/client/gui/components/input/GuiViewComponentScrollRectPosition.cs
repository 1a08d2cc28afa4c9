namespace EngineCore.GuiSystem;

public enum TypeScroll
{
    Horizontal,
    Vertical,
}

/// <summary>Turns a scroll view into a carousel: it centres a requested element and reports the one that the user scrolls to.</summary>
public class GuiViewComponentScrollRectPosition : GuiViewComponentBase<ModelComponentScrollTarget>
{
    readonly GameEventSimpleArg<int> _args = new(0);
    Tween? _tween;
    bool _isMoving;
    bool _isEasedTargetPending;
    float _lastOffset;

    public EaseType Type { get; set; } = EaseType.QuadOut;

    public float Duration { get; set; } = HouseStyle.Motion;

    public TypeScroll TypeScroll { get; set; }

    public ScrollView ScrollRect { get; set; } = null!;

    IEnumerable<Rectangle> Elements => ScrollRect.Content!.Children.OfType<Rectangle>().Where(static element => element.Object.Active);

    /// <summary>The scrollable distance: content size minus viewport size.</summary>
    float Hidden => Along(ScrollRect.Content!.Size - ScrollRect.Rectangle.Size);

    float Window => Along(ScrollRect.Rectangle.Size);

    float Position
    {
        get => Along(ScrollRect.Position);
        set
        {
            _isMoving = true;
            ScrollRect.Position =
                TypeScroll == TypeScroll.Horizontal ? ScrollRect.Position with { X = value } : ScrollRect.Position with { Y = value };
            _isMoving = false;
        }
    }

    protected override void CustomInit()
    {
        _isEasedTargetPending = false;
        Listen(
            Model.SetTarget.OnValueChanged,
            (_, args) =>
            {
                _isEasedTargetPending = !args.Value.Instantly;
                MoveTo(args.Value.Index, args.Value.Instantly);
            }
        );
        ScrollRect.Scrolled += HandleScrolled;
        Run(Begin());
    }

    protected override void CustomUninit()
    {
        _tween?.Kill();
        ScrollRect.Scrolled -= HandleScrolled;
    }

    // The layout is not known at binding, so the initial position is set one step later.
    IEnumerator Begin()
    {
        MoveTo(0, instantly: true);
        MoveTo(Model.SetTarget.Value.Index, instantly: !_isEasedTargetPending);
        yield break;
    }

    void MoveTo(int index, bool instantly)
    {
        _tween?.Kill();
        var target = GetCenterPosition(index);
        var start = instantly ? target : Position;
        // Also ends a glide, which would pass for the user's scrolling.
        Position = start;
        if (!instantly)
            _tween = World.Tween(this, start, target, Duration, value => Position = value).Ease(Type);
    }

    void HandleScrolled(Vector2 position)
    {
        var offset = MathF.Max(0, Hidden) * Along(position);
        var isToStart = offset < _lastOffset;
        _lastOffset = offset;
        if (_isMoving)
            return;
        // The user takes over.
        _tween?.Kill();
        if (FindCentered(offset, isToStart) is not (var index and >= 0))
            return;
        _args.value = index;
        Model.OnDragToTarget.Dispatch(this, _args);
    }

    /// <summary>
    /// The scroll position at which an element stands in the middle, as far as the ends allow. One that is too wide for the window is
    /// shown from its start.
    /// </summary>
    float GetCenterPosition(int index)
    {
        // Reading the position updates the layout.
        _ = Position;
        var elements = Elements.ToArray();
        if (index < 0 || Hidden <= 0)
            return 0;
        if (index >= elements.Length)
            return 1;
        var centered = Middle(elements[index]) - Window / 2;
        return Math.Clamp(Math.Min(centered, Start(elements[index]) - Start(elements[0])) / Hidden, 0, 1);
    }

    /// <summary>The first and the last element count before they reach the middle, which they may never do.</summary>
    int FindCentered(float offset, bool isToStart)
    {
        var elements = Elements.ToArray();
        if (elements.Length == 0)
            return -1;
        if (isToStart && offset < Along(elements[0].Size) / 2)
            return 0;
        if (!isToStart && offset > Hidden - Along(elements[^1].Size) / 2)
            return elements.Length - 1;
        var center = offset + Window / 2;
        return Math.Max(0, Array.FindIndex(elements, element => Middle(element) + Along(element.Size) / 2 >= center));
    }

    /// <summary>From the start of the content to the start of an element.</summary>
    float Start(Rectangle element) => Middle(element) - Along(element.Size) / 2;

    /// <summary>From the start of the content to the middle of an element.</summary>
    float Middle(Rectangle element)
    {
        var content = ScrollRect.Content!.Area;
        var middle = new Vector2(element.LocalPosition.X, element.LocalPosition.Y) + element.Area.Center;
        return TypeScroll == TypeScroll.Horizontal ? middle.X - content.Min.X : content.Max.Y - middle.Y;
    }

    float Along(Vector2 vector) => TypeScroll == TypeScroll.Horizontal ? vector.X : vector.Y;
}
