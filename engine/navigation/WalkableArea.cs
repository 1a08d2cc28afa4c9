namespace Engine;

/// <summary>
/// The ground that a character can walk on among the colliders of its object and below. Bake it once the level is built, as
/// a rule while the scene loads; ways lead over it while it runs.
/// </summary>
public sealed class WalkableArea : Component
{
    /// <summary>The layers whose colliders make the level.</summary>
    public int Layers { get; set; } = Engine.Layers.All;

    /// <summary>Half the width of who walks here, in metres: ways keep this far from walls.</summary>
    public float Radius { get; set; } = 0.35f;

    /// <summary>The height of who walks here, in metres.</summary>
    public float Height { get; set; } = 1.8f;

    /// <summary>The highest step, in metres.</summary>
    public float StepHeight { get; set; } = 0.35f;

    /// <summary>The steepest slope, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45;

    /// <summary>
    /// Reads the colliders at once, then works out the ground on another thread, or takes it from the folder if the same level
    /// was baked before. A scene's recipe yields this task.
    /// </summary>
    public Task Bake(string? cacheFolder = null) => throw new NotImplementedException();
}
