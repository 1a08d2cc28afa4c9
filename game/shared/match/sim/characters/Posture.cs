namespace Game.Match;

/// <summary>What decides where a character's head and arms are.</summary>
/// <param name="Move">The movement direction along the world's X and Z.</param>
public readonly record struct Posture(Vector3 Look, Vector2 Move, bool IsJumping)
{
    public static Posture Of(ModelCharacter model) =>
        new(model.LookDirection.Value, model.MoveDirection.Value.Vector, model.IsJumping.Value);
}
