namespace EngineCore.GuiSystem;

/// <summary>Slides the knob of a switch to its side.</summary>
sealed class ToggleKnob : Component
{
    const float Reach = 22;

    float _part = -1;

    public Toggle Toggle { get; set; } = null!;

    protected override void Frame()
    {
        var wanted = Toggle.IsOn ? 1 : 0;
        // The knob does not slide when the switch first appears.
        var step = World.FrameTime / HouseStyle.Answer;
        var part = _part < 0 ? wanted : _part + Math.Clamp(wanted - _part, -step, step);
        if (part == _part)
            return;
        _part = part;
        this.Rectangle.AnchoredPosition = new Vector2((_part * 2 - 1) * Reach, 0);
    }

    protected override void Disabled() => _part = -1;
}
