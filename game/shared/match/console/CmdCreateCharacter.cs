/*
 * Spawns an armed character at the given point and, if asked, animates it with two independent
 * coroutines, one for jumps and one for movement. Both feed the character's input methods and end
 * by themselves at the first check that finds it dead. The coordinates serve twice, as the spawn
 * position and as the centre of the wandering.
 */
namespace Game.Match;

/// <summary>Creates a practice target that nobody controls.</summary>
public class CmdCreateCharacter : CmdConsoleBattleBase
{
    const int JumpTicks = 4;
    const float WanderRadius = 5;

    public TeamNumber teamNumber;
    public float x;
    public float y;
    public float z;

    /// <summary>Makes it jump and wander around its place until it dies.</summary>
    public bool Jumping;

    public void Execute(ManagerControllerCharacters characters, ICoroutineManager routines, World world)
    {
        var weapon = new InventoryDescription("Def_Weapon_Thompson");
        weapon.Add(Constants.Components.LEVEL, 3);
        var character = characters.CreateCharacter(
            new()
            {
                Name = "Test character",
                Inventory = [weapon],
                Rotation = Vector3.UnitZ,
                SkinDefinitionID = "defSkin10",
                SpawnPosition = new(x, y, z),
                Team = teamNumber,
                DefinitionID = Constants.Definitions.DEF_CHARACTER,
            }
        );
        if (!Jumping)
            return;
        routines.StartCoroutine(Jump(character));
        routines.StartCoroutine(Wander(character, world.Host.Random));
    }

    static IEnumerator Jump(ControllerCharacter character)
    {
        var pause = new CoroutineSystemWaitForSeconds(3);
        while (true)
        {
            yield return pause;
            // Checked after the pause, since the character may have died during it.
            if (!character.Model.IsAlive)
                yield break;
            character.InputJump(true);
            // The jump input is held for four resumptions of the coroutine and then released, so
            // that the next round is a new press.
            for (var tick = 0; tick < JumpTicks; tick++)
                yield return null;
            character.InputJump(false);
        }
    }

    IEnumerator Wander(ControllerCharacter character, RandomNumbers random)
    {
        var pause = new CoroutineSystemWaitForSeconds(2.2);
        while (true)
        {
            yield return pause;
            if (!character.Model.IsAlive)
                yield break;
            var home = new Vector3(x, y, z) - character.Model.Position.Value;
            // Too far out, it heads home. With its place at (0, 0, 0) and the character at (6, 0,
            // 0), home is (-6, 0, 0), longer than 5, so the direction is (-1, 0) once normalised.
            // Nearer, the direction is random.
            Vector2 direction = home.Length() > WanderRadius ? new(home.X, home.Z) : new(random.Int(-1, 1), random.Int(-1, 1));
            character.SetInputMoveDirection(new(Vectors.Normalize(direction) * random.Float(0.1f, 1)));
        }
    }
}
