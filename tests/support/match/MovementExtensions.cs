/*
 * Moves a body directly, without network or input messages, repeating the same input; a count of
 * zero does nothing.
 */
namespace Tests.Simulation;

public static class MovementExtensions
{
    public static void Step(this MovableCharacterComponent body, float x, float z, bool jumps = false, int times = 1)
    {
        for (; times > 0; times--)
            body.MoveByDirection(new ExactNormalizedVector2(new Vector2(x, z)), jumps);
    }
}
