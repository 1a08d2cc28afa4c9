/*
 * Compares the control with the state last drawn in each frame, so it needs no events. A press
 * shrinks the control at once, and after release _held runs from 1 down to 0 over
 * HouseStyle.Answer. Grey saves the colours when the control goes out of use and puts them back
 * when it returns.
 */
namespace EngineCore.GuiSystem;

/// <summary>Touch feedback: shrinks a control while it is pressed and greys it out while it is disabled.</summary>
public sealed class TouchAnswer : Component
{
    readonly List<(Label Label, Color Color)> _texts = [];
    Control _control = null!;
    Image _face = null!;
    (Color Upper, Color? Lower) _colors;
    float _held;
    bool _isUsable = true;

    protected override void Woken()
    {
        _control = Object.Get<Control>()!;
        _face = Object.Get<Image>()!;
    }

    protected override void Frame()
    {
        // _isUsable still holds the old state here, so true means that the control has just gone
        // out of use.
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
