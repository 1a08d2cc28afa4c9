namespace Tests.Simulation;

/// <summary>A battle without players: characters on the open ground behind the first base, moved and fired by the test.</summary>
public sealed class Skirmish : IDisposable
{
    public const string Rifle = "Def_Weapon_Separator";
    public const string Sniper = "Def_Weapon_Hawk";
    public const string Splitter = "Def_Weapon_Splitter";
    public const string Grenades = "Def_Weapon_Grenade_Common";

    public Skirmish()
    {
        var soldier = (DefinitionCharacter)Battle.Get<IDefinitionHolder>()["def_character"];
        soldier.health = 100;
        soldier.speed = 5;
    }

    public ServerBattle Battle { get; } = new();

    /// <summary>The definition of a weapon, for a test that needs figures of its own.</summary>
    public DefinitionWeapon GetWeapon(string id) => (DefinitionWeapon)Battle.Get<IDefinitionHolder>()[id];

    /// <summary>Adds a character on that ground, x metres to the right and z ahead.</summary>
    public ControllerCharacter Add(TeamNumber team, float x, float z = 0, params string[] weapons) =>
        Battle
            .Get<ManagerControllerCharacters>()
            .CreateCharacter(
                new()
                {
                    DefinitionID = "def_character",
                    SpawnPosition = new(x, 0, z - 27),
                    Rotation = Vector3.UnitZ,
                    Team = team,
                    Inventory = [.. (weapons.Length > 0 ? weapons : [Rifle]).Select(ServerBattle.Give)],
                }
            );

    /// <summary>Waits until somebody can fire the weapon that he has just taken in hand.</summary>
    public void Prepare(ControllerCharacter character) => Battle.Run(character.CurrentActiveWeapon!.Definition.PrepareTime + 0.1);

    public void Run(int steps)
    {
        for (; steps > 0; steps--)
            Battle.Step();
    }

    /// <summary>Fires at a body part without spread and without lag compensation.</summary>
    public static void Shoot(ControllerCharacter shooter, ControllerCharacter target, CharacterHitType part = CharacterHitType.Body)
    {
        var settings = target.CharacterSceneObjectsSettings;
        var aim = (part == CharacterHitType.Head ? settings.Head : settings.Body).Transform.Position;
        var from = shooter.CharacterSceneObjectsSettings.PivotShoot.Position;
        shooter.CurrentActiveWeapon!.Shooting(from, Vectors.Normalize(aim - from), 0, float.MaxValue, shooter.Model.Team.Value);
    }

    public void AddWall(float x, float z = 0)
    {
        var wall = Battle.World.Create("Wall");
        wall.Transform.Position = new(x, 1.5f, z - 27);
        wall.Layer = PhysicsLayers.ServerLevel;
        wall.Add<BoxCollider>(box => box.Size = new(0.3f, 3, 3));
    }

    public void Dispose() => Battle.Dispose();
}
