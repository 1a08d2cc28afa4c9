/*
 * Plays the model's vector as a count from X to Y, with subclasses deciding in Show how each step
 * looks.
 */
namespace EngineCore.GuiSystem;

/// <summary>Animates a displayed number from one value to another.</summary>
public abstract class GuiViewComponentCounting : GuiViewComponentBase<ModelComponentVector2>
{
    const float NoDifference = 0.001f;

    Tween? _tween;

    public EaseType Type { get; set; } = EaseType.QuadOut;

    public float Duration { get; set; } = 0.6f;

    protected override void CustomInit() => Subscriber.Follow(Model.Vector, Count);

    /// <summary>
    /// Completes the count instead of killing it as Count does.
    /// </summary>
    protected override void CustomUninit() => _tween?.Complete();

    protected abstract void Show(float value);

    /// <summary>
    /// Runs before the first Show of a count, so a subclass can choose one format for all of it.
    /// </summary>
    protected virtual void Prepare(Vector2 way) { }

    void Count(Vector2 way)
    {
        // Stops the old count so that two tweens never write by turns.
        _tween?.Kill();
        Prepare(way);
        if (MathF.Abs(way.X - way.Y) > NoDifference)
        {
            Show(way.X);
            _tween = World.Tween(this, way.X, way.Y, Duration, Show).Ease(Type);
        }
        else
        {
            Show(way.Y);
        }
    }
}
