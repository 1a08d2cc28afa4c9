namespace Game.Match;

/// <summary>Moves a character that no player controls.</summary>
public static class CharacterSteering
{
    /// <summary>The character keeps the direction until it is given another.</summary>
    public static void Walk(this ControllerCharacter character, Vector2 direction)
    {
        character.SetInputMoveDirection(new(direction));
        character.SetIsMovingHACK(direction.LengthSquared() > 0);
    }

    public static void Stand(this ControllerCharacter character) => character.Walk(Vector2.Zero);

    /// <summary>The direction in which to walk to a point; null if the point is within one step.</summary>
    public static Vector2? GetStepTowards(this ControllerCharacter character, Vector3 point)
    {
        var offset = point - character.Root.Position;
        var direction = Vectors.Normalize(offset);
        var step = direction * character.Definition.speed * character.DeltaTime;
        return step.LengthSquared() < offset.LengthSquared() ? new(direction.X, direction.Z) : null;
    }
}
