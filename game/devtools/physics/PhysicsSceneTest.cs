/*
 * Shows physics scenes that run independently of the loaded one. Started leaves a floor in the
 * loaded scene and moves two cubes into each added scene. Frame only flips the running flags, and
 * FixedStep advances the scenes whose flag is set, so both stand still until Q or W is pressed.
 * The rays go through World.Physics instead.
 */
namespace Game.DevTools;

/// <summary>Adds two scenes with separate physics beside the loaded one. Q and W pause or resume them; R and T cast rays in the loaded one.</summary>
public sealed class PhysicsSceneTest : Component
{
    /// <summary>
    /// Reused by every Cast, which limits a ray to 16 hits and means that a returned span is
    /// overwritten by the next call.
    /// </summary>
    readonly RayHit[] _hits = new RayHit[16];
    readonly (Scene Scene, bool IsRunning)[] _scenes = new (Scene, bool)[2];

    /// <summary>Where the rays begin.</summary>
    public Transform? FromTransform { get; set; }

    /// <summary>What they are aimed at.</summary>
    public Transform? To { get; set; }

    protected override void Started()
    {
        AddCube(Object, "Floor", "#8E867A", new Vector3(0, -0.5f, 1), new Vector3(10, 1, 10));
        for (var i = 0; i < 2; i++)
        {
            _scenes[i].Scene = World.AddScene($"MyScene{i + 1}");
            for (var cube = 0; cube < 2; cube++)
            {
                // The names run on across the scenes: Cube1 and Cube2 go to the first, Cube3 and
                // Cube4 to the second, which also starts two metres higher.
                var made = AddCube(
                    Object,
                    $"Cube{i * 2 + cube + 1}",
                    i == 0 ? "#2F6FD0" : "#F2A31C",
                    new Vector3(0, 1 + i * 2, 1 + cube),
                    Vector3.One
                );
                made.Add<RigidBody>();
                // The cube is created under this object in the loaded scene, so it has to be
                // handed over to take part in the other scene's physics.
                _scenes[i].Scene.Take(made);
            }
        }
    }

    static SceneObject AddCube(SceneObject under, string name, string color, Vector3 place, Vector3 size)
    {
        var cube = Shapes.Add(under, Shapes.Box, color, place, size).Object;
        cube.Name = name;
        cube.Add<BoxCollider>();
        return cube;
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Q))
            _scenes[0].IsRunning = !_scenes[0].IsRunning;
        if (World.Input.IsPressed(Key.W))
            _scenes[1].IsRunning = !_scenes[1].IsRunning;
        // The pattern matches only if there is at least one hit, and Cast's sorting makes that the
        // nearest.
        if (World.Input.IsPressed(Key.R))
            World.Host.Console.Info(Cast() is [var first, ..] ? "Hit go: " + first.Collider.Object.Name : "Not hitted");
        if (World.Input.IsPressed(Key.T))
        {
            var hits = Cast();
            World.Host.Console.Info(hits.Length > 0 ? "Hits" : $"Hits is null of lenght = 0 : {hits.Length}");
            foreach (var hit in hits)
                World.Host.Console.Info("Hit : " + hit.Collider.Object.Name);
        }
    }

    /// <summary>Returns the ray's hits, nearest first.</summary>
    Span<RayHit> Cast()
    {
        // Without both end points there is no ray, which callers see as no hits.
        if (FromTransform is not { } from || To is not { } to)
            return [];
        // The span covers just the hits written by this call, so older entries further back in the
        // buffer stay out of the sort and the result.
        var hits = _hits.AsSpan(0, World.Physics.CastRay(from.Position, to.Position - from.Position, 1000, Layers.All, _hits));
        hits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    protected override void FixedStep()
    {
        foreach (var (scene, isRunning) in _scenes)
            if (isRunning)
                scene.Physics.Step(World.FixedDeltaTime);
    }

    protected override void Destroyed()
    {
        // An entry's scene is null if Started never filled it, despite its non-nullable type.
        foreach (var (scene, _) in _scenes)
            scene?.Close();
    }
}
