namespace Game.Core;

/// <summary>A 2D vector, often used as a start and an end value.</summary>
public class ModelComponentVector2 : ModelComponentBase
{
    public NotifierProperty<Vector2> Vector { get; } = new();

    public void Set(float endValue) => Set(endValue, endValue);

    public void Set(float start, float end) => Vector.Value = new(start, end);
}
