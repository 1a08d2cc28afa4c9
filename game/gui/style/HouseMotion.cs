using System.Numerics;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Answers a finger: smaller while the control is held, pale while it can't be used. Reaches out to a thumb's size.</summary>
public sealed class TouchAnswer : Component
{
    const float HeldScale = 0.95f;
    const float UnusableAlpha = 0.6f;

    Control _control = null!;
    Group _group = null!;
    float _held;

    protected override void Woken()
    {
        _control = Object.Get<Control>()!;
        _group = Object.Get<Group>() ?? Object.Add<Group>();
        var reach = Vector2.Min(Vector2.Zero, this.Rectangle.Size - new Vector2(HouseStyle.Thumb)) / 2;
        if (reach == Vector2.Zero)
            return;
        var margin = Object.AddShape(0, 0, Color.Clear);
        margin.Rectangle.Stretch(reach.X, reach.Y, reach.X, reach.Y);
        margin.Rectangle.IgnoresLayout = true;
        margin.Rectangle.SetFirst();
    }

    protected override void Frame()
    {
        _group.Alpha = _control.IsUsable ? 1 : UnusableAlpha;
        var held = _control is { IsPressed: true, IsUsable: true } ? 1 : MathF.Max(0, _held - World.FrameTime / HouseStyle.Answer);
        if (held == _held)
            return;
        _held = held;
        Transform.LocalScale = new Vector3(1 - (1 - HeldScale) * held);
    }

    protected override void Disabled()
    {
        _held = 0;
        Transform.LocalScale = Vector3.One;
    }
}

/// <summary>Lets its object grow and fade into place whenever it is shown.</summary>
public sealed class Appearing : Component
{
    Group _group = null!;

    public float FromScale { get; set; } = 0.92f;

    protected override void Woken() => _group = Object.Get<Group>() ?? Object.Add<Group>();

    protected override void Enabled()
    {
        Show(0);
        World.Tween(this, 0, 1, HouseStyle.Motion, Show).Ease(EaseType.CubicOut);
    }

    protected override void Disabled() => World.KillTweens(this);

    void Show(float part)
    {
        _group.Alpha = part;
        Transform.LocalScale = new Vector3(FromScale + (1 - FromScale) * part);
    }
}

/// <summary>Slides the knob of a switch to its side.</summary>
sealed class ToggleKnob : Component
{
    const float Reach = 22;

    float _part = -1;

    public Toggle Toggle { get; set; } = null!;

    protected override void Frame()
    {
        var wanted = Toggle.IsOn ? 1 : 0;
        // Where it is when it comes into view, it did not just move to.
        var step = World.FrameTime / HouseStyle.Answer;
        var part = _part < 0 ? wanted : _part + Math.Clamp(wanted - _part, -step, step);
        if (part == _part)
            return;
        _part = part;
        this.Rectangle.AnchoredPosition = new Vector2((_part * 2 - 1) * Reach, 0);
    }

    protected override void Disabled() => _part = -1;
}

/// <summary>Colours the track of a slider up to its knob.</summary>
sealed class SliderFill : Component
{
    public ScrollBar Slider { get; set; } = null!;

    protected override void Woken()
    {
        this.Rectangle.Pin(Alignment.MiddleRight, 0, 0, 0, 12);
        Slider.Changed += _ => Follow();
    }

    protected override void Frame() => Follow();

    void Follow()
    {
        var width = Slider.Value * Slider.Rectangle.Width;
        if (this.Rectangle.SizeDelta.X != width)
            this.Rectangle.SizeDelta = new Vector2(width, 12);
    }
}
