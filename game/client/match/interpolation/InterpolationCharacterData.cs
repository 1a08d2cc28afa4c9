/*
 * Feeds a character's position and move direction through the shared snapshot buffer: Current
 * samples the model when a snapshot is buffered, and Dispatch hands the blended pair to the two
 * events.
 */
namespace Game.Match;

/// <param name="MoveDirection">In the world's X and Z.</param>
public readonly record struct InterpolationCharacterSnapshot(Vector3 Position, Vector2 MoveDirection);

public class InterpolationCharacterData(ModelCharacter model) : CommonInterpolationData<InterpolationCharacterSnapshot>
{
    public event Action<Vector3>? OnInterpolatePosition;

    public event Action<Vector2>? OnInterpolateMoveDirection;

    protected override InterpolationCharacterSnapshot Current => new(model.Position.Value, model.MoveDirection.Value.Vector);

    /// <summary>
    /// Directions are blended by component, so the result can be shorter than both ends: halfway
    /// between (1, 0) and (0, 1) lies (0.5, 0.5), about 0.71 long.
    /// </summary>
    protected override InterpolationCharacterSnapshot Lerp(
        InterpolationCharacterSnapshot from,
        InterpolationCharacterSnapshot to,
        float part
    ) => new(Vector3.Lerp(from.Position, to.Position, part), Vector2.Lerp(from.MoveDirection, to.MoveDirection, part));

    protected override void Dispatch(InterpolationCharacterSnapshot values)
    {
        OnInterpolatePosition?.Invoke(values.Position);
        OnInterpolateMoveDirection?.Invoke(values.MoveDirection);
    }
}
