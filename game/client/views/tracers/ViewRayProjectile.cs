namespace Game.Views;

/// <summary>A line that is drawn in full at once and fades.</summary>
public class ViewRayProjectile : ViewProjectileBase
{
    float _timer;

    public float LifeTime { get; set; } = 2;

    /// <summary>The opacity over the part of its life that is left.</summary>
    public Curve CurveAlpha { get; set; } = new();

    /// <summary>Has two points.</summary>
    public LineRenderer Line { get; set; } = null!;

    public override void Init(Vector3 from, Vector3 to)
    {
        Line[0] = from;
        Line[1] = to;
        Transform.Position = from;
        _timer = LifeTime;
        Line.IsEnabled = true;
        Fade(1);
        ShowImpact(from, to);
    }

    public override bool Advance(float seconds)
    {
        _timer -= seconds;
        Fade(LifeTime > 0 ? Math.Clamp(_timer / LifeTime, 0, 1) : 0);
        return _timer >= 0;
    }

    public override void Uninit() => Line.IsEnabled = false;

    void Fade(float lifeLeft)
    {
        var alpha = CurveAlpha.At(lifeLeft);
        Line.StartColor = Line.StartColor.Fade(alpha);
        Line.EndColor = Line.EndColor.Fade(alpha);
    }
}
