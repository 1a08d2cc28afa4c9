using System.Numerics;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Answers a finger: smaller while the control is held, grey while it can't be used.</summary>
public sealed class TouchAnswer : Component
{
    readonly List<(Label Label, Color Color)> _texts = [];
    Control _control = null!;
    Image _face = null!;
    (Color Upper, Color? Lower) _colors;
    float _held;
    bool _isUsable = true;

    protected override void Woken() => (_control, _face) = (Object.Get<Control>()!, Object.Get<Image>()!);

    protected override void Frame()
    {
        if (_isUsable != _control.IsUsable)
            Grey(_isUsable);
        var held = _control is { IsPressed: true, IsUsable: true } ? 1 : MathF.Max(0, _held - World.FrameTime / HouseStyle.Answer);
        if (held == _held)
            return;
        _held = held;
        Transform.LocalScale = new Vector3(1 - (1 - HouseStyle.Held) * held);
    }

    protected override void Disabled()
    {
        _held = 0;
        Transform.LocalScale = Vector3.One;
    }

    void Grey(bool isGrey)
    {
        _isUsable = !isGrey;
        if (isGrey)
        {
            _colors = (_face.Color, _face.LowerColor);
            _texts.Clear();
            List<Label> labels = [];
            Object.GetAllBelow(labels);
            _texts.AddRange(labels.Select(label => (label, label.Color)));
        }
        (_face.Color, _face.LowerColor) = isGrey ? (HouseStyle.OutOfUse, null) : _colors;
        foreach (var (label, color) in _texts)
            label.Color = isGrey ? HouseStyle.Quiet : color;
    }
}

/// <summary>Lets its object grow and fade into place whenever it is shown.</summary>
public sealed class Appearing : Component
{
    Group _group = null!;

    /// <summary>1 to fade only.</summary>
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

/// <summary>Shows the beginning of a list whenever its screen opens, wherever the last user left it.</summary>
sealed class ScrolledToStart : Component
{
    protected override void Enabled() => Object.Get<ScrollView>()!.Position = Vector2.Zero;
}
