namespace EngineCore.GuiSystem;

/// <summary>Lets its object grow and fade into place whenever it is shown.</summary>
public sealed class Appearing : Component
{
    Group _group = null!;

    /// <summary>The initial scale; 1 only fades.</summary>
    public float FromScale { get; set; } = 0.92f;

    /// <summary>Seconds until it begins to show.</summary>
    public float Delay { get; set; }

    protected override void Woken() => _group = Object.Get<Group>() ?? Object.Add<Group>();

    protected override void Enabled()
    {
        Show(0);
        World.Tween(this, 0, 1, HouseStyle.Motion, Show).Ease(EaseType.CubicOut).Delay(Delay);
    }

    protected override void Disabled() => World.KillTweens(this);

    void Show(float part)
    {
        _group.Alpha = part;
        Transform.LocalScale = new Vector3(FromScale + (1 - FromScale) * part);
    }
}
