namespace Game.Match;

/// <summary>A character as a player sees it: where it was a moment ago.</summary>
public sealed class SeenCharacter(ModelCharacter model)
{
    static readonly Vector3 _chest = new(0, 1.1f, 0);

    public ModelCharacter Model { get; } = model;

    /// <summary>Where its feet are.</summary>
    public Vector3 Position { get; internal set; } = model.Position.Value;

    public Vector3 Chest => Position + _chest;
}
