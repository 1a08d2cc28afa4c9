namespace Client.Views;

/// <summary>A sign around the crosshair that confirms a hit or a kill. It plays its curves once, from 0 to 1.</summary>
public class CrosshairMark(Group root)
{
    float _progress = 1;

    /// <summary>Progress a second.</summary>
    public float Speed { get; init; } = 1;

    public Curve AlphaBehaviour { get; init; } = Curve.Straight((0, 1), (0.5f, 1), (1, 0));

    public Curve ScaleBehaviour { get; init; } = new();

    public float Alpha => root.Alpha;

    public void Restart() => _progress = 0;

    public void Hide()
    {
        _progress = 1;
        root.Alpha = 0;
    }

    public void Advance(float seconds)
    {
        if (_progress >= 1)
            return;
        _progress = Math.Min(_progress + Speed * seconds, 1);
        root.Alpha = AlphaBehaviour.At(_progress);
        root.Transform.LocalScale = new(ScaleBehaviour.At(_progress));
    }
}
