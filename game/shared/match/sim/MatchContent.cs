/*
 * Fills the library that battles are built from. Register adds one scene for each level path, then
 * the settings, the content of other classes and the templates of server objects, under the
 * constants as keys. The lambdas configure an object or scene when they are run, not during
 * registration.
 */
namespace Game.Match;

/// <summary>Registers the battle templates and settings that are defined in code.</summary>
public static class MatchContent
{
    public const string CapturePoint = "MapObjects/ServerCapturePoint";
    public const string HealPoint = "MapObjects/ServerHealPoint";
    public const string Grenade = "Projectiles/ServerGrenade";

    // Only a client has these templates.
    public const string ClientAnchor = "MapObjects/ClientAnchor";
    public const string CapturePointView = "MapObjects/ViewCapturePoint";
    public const string HealPointView = "MapObjects/ViewHealPoint";

    const string Levels = "levels/";

    public static void Register(Library library)
    {
        // The scene's name drops the prefix, while BuildLevel gets the full path: "levels/arena"
        // is registered as "arena".
        foreach (var path in library.Paths.Where(path => path.StartsWith(Levels)))
            library.AddScene(path[Levels.Length..], scene => BuildLevel(library, scene, path));
        library.AddSettings("GameActionsConfig", _ => new GameActionsConfig());
        library.AddSettings("EndBattlePlacesConfig", _ => new EndBattlePlacesConfig());
        LevelScenery.Register(library);
        SoldierBody.Register(library);
        AiContent.Register(library);
        ZombieEscapeMapConfig.Register(library);
        library.AddTemplate(CapturePoint, _ => { });
        library.AddTemplate(
            HealPoint,
            point =>
            {
                // In PhysicsLayers.Arrange this layer is paired only with ServerMovement, so
                // client bodies and grenades don't set it off.
                point.Layer = PhysicsLayers.ServerTriggers;
                point.Add<SphereCollider>(reach =>
                {
                    // With centre and radius both 0.9, the sphere reaches from the point's origin
                    // up to 1.8.
                    reach.Center = new(0, 0.9f, 0);
                    reach.Radius = 0.9f;
                    reach.IsTrigger = true;
                });
                point.Add<TriggerWatcher>();
            }
        );
        library.AddTemplate(
            Grenade,
            grenade =>
            {
                // Arrange pairs this layer with both level layers but not with Edges, so a grenade
                // flies through the invisible walls.
                grenade.Layer = PhysicsLayers.Loose;
                grenade.Add<CapsuleCollider>(shell =>
                {
                    shell.Radius = 0.07f;
                    // Twice the radius, which leaves no straight middle part: the capsule is a
                    // sphere.
                    shell.Height = 0.14f;
                    shell.Bounce = 0.35f;
                    shell.Friction = 0.3f;
                });
                grenade.Add<GrenadeBody>();
            }
        );
    }

    static IEnumerable<Task?> BuildLevel(Library library, Scene scene, string path)
    {
        foreach (var part in library.BuildLevel(scene, path))
            yield return part;
        // Has to wait until the level's parts are built, because it searches the finished roots
        // for boxes by name.
        foreach (var root in scene.Roots)
            PhysicsLayers.SeparateEdges(root.Object);
        var definitions = scene.Create("Definitions");
        definitions.Add<DefinitionHolderScene>();
        definitions.Add<LevelDefinitions>();
    }
}
