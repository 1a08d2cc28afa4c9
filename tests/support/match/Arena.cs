/*
 * Holds a physics world with two copies of one level, of which only the server's is moved to the
 * server's level layer. Add and AddBox put soldiers and obstacles into it, and a test moves a
 * soldier through the component it gets back. The library is shared by all arenas, while each
 * arena has a world of its own and disposes it.
 */
namespace Tests.Simulation;

/// <summary>The first arena as a server and a client see it, with soldiers that are moved by hand.</summary>
public sealed class Arena : IDisposable
{
    static readonly Library _library = new(Library.FindContentFolder());

    public Arena()
    {
        PhysicsLayers.Arrange(World.Physics);
        var level = _library.Load<Model>("levels/SceneGame_level_1")!;
        level.AddTo(World.Create("Client's"));
        var server = World.Create("Server's");
        level.AddTo(server);
        server.SetLayerBelow(PhysicsLayers.ServerLevel);
    }

    public World World { get; } = new(new Host { Library = _library });

    /// <summary>A soldier on the server, or as a client predicts him.</summary>
    public MovableCharacterComponent Add(Vector3 feet, bool server = true)
    {
        var body = World.Create("Soldier");
        SoldierBody.Furnish(body);
        if (!server)
            body.Layer = PhysicsLayers.ClientMovement;
        // The model is alive and in its place before Init receives it.
        var model = new ModelCharacter();
        model.State.Value = StateCharacter.Live;
        model.Position.Value = feet;
        var movement = new MovableCharacterComponent();
        movement.Init(body.Get<CharacterSettings>()!, model, new DefinitionCharacter { speed = 5 }, server);
        return movement;
    }

    /// <summary>
    /// The box joins the server's level layer only, so the client's copy of the level has no
    /// counterpart.
    /// </summary>
    public BoxCollider AddBox(Vector3 center, Vector3 size)
    {
        var box = World.Create("Box");
        box.Layer = PhysicsLayers.ServerLevel;
        box.Transform.Position = center;
        return box.Add<BoxCollider>(shape => shape.Size = size);
    }

    public void Dispose() => World.Dispose();
}
