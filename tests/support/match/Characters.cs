/*
 * Reads a character's health from its model, and sets it to the given value rather than
 * subtracting from it.
 */
namespace Tests.Simulation;

public static class Characters
{
    public static int Health(this ControllerCharacter character) => character.Model.Health;

    public static void Hurt(this ControllerCharacter character, int health) => character.Model.Health = (ushort)health;
}
