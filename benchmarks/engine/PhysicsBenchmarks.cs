/*
 * Times character moves, ray casts and path searches in one level that BuildLevel prepares: it
 * builds the geometry, bakes the walkable area, samples places on it and puts ten characters on
 * the first ten. Move is the shared core of the two movement benchmarks, and JudgeAShot wraps
 * CastARay between two shifts of the characters. The running angle and way counter live on between
 * calls, so successive calls ask different questions of the same world.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>What a battle asks of physics and navigation in one step.</summary>
[MemoryDiagnoser, ShortRunJob]
public class PhysicsBenchmarks
{
    const int Characters = 10;

    readonly Mover[] _movers = new Mover[Characters];
    readonly CapsuleCollider[] _capsules = new CapsuleCollider[Characters];
    /// <summary>
    /// The result buffers are reused by all queries, so the benchmark's own code allocates none
    /// while it is measured.
    /// </summary>
    readonly Collider[] _found = new Collider[5];
    readonly RayHit[] _hits = new RayHit[100];
    readonly int _level = Layers.Of(ProvingGround.Level);
    readonly int _shots = Layers.Of(ProvingGround.Level, ProvingGround.HitBoxes);
    readonly NavPath _path = new();
    readonly List<Vector3> _places = [];
    World _world = null!;
    float _angle;
    int _way;

    /// <summary>The first arena of the game, or the proving ground: 120 × 120 m with houses and 250 crates.</summary>
    [Params("arena", "proving ground")]
    public string Place { get; set; } = "";

    [GlobalSetup]
    public void BuildLevel()
    {
        _world = new World(new Host { Library = new Library(Library.FindContentFolder()) });
        // An error inside the world ends the run instead of letting it measure a broken scene.
        _world.Error += (error, _) => throw error;
        _world.Physics.SetLayerCollision(ProvingGround.Movers, ProvingGround.Level);
        var level = _world.Create("Level");
        if (Place == "arena")
            _world.Resources.Load<Model>("levels/SceneGame_level_1")!.AddTo(level);
        else
            ProvingGround.Build(level);
        level.SetLayerBelow(ProvingGround.Level);
        // Sampling below needs the finished navigation data, so the bake is waited for.
        level.Add<WalkableArea>().Bake().Wait();

        var random = new Random(1);
        // Tries whole metres at height 0 or 3 until 200 lie within reach of walkable ground. The
        // loop has no other exit, so the level must offer such places.
        while (_places.Count < 200)
            if (_world.Navigation.Sample(new(random.Next(-55, 55), random.Next(2) * 3, random.Next(-55, 55)), 2, out var place))
                _places.Add(place);
        for (var i = 0; i < Characters; i++)
            Enlist(i, _places[i]);
        // Lets the characters fall and spread for 300 moves before anything is measured.
        for (var i = 0; i < 300; i++)
            MoveTenCharacters();
    }

    void Enlist(int i, Vector3 at)
    {
        var character = _world.Create("Character");
        character.Layer = ProvingGround.Movers;
        character.Transform.Position = at;
        _movers[i] = character.Add<Mover>();
        // This capsule is the shape that Penetrates tests in Move. It stays disabled and follows
        // the character as its child.
        _capsules[i] = character.AddChild("Unstuck").Add<CapsuleCollider>();
        _capsules[i].Radius = 0.35f;
        _capsules[i].Height = 1.8f;
        _capsules[i].Center = new(0, 0.9f, 0);
        _capsules[i].IsEnabled = false;
        for (var part = 0; part < 3; part++)
        {
            var box = character.AddChild("HitBox");
            box.Layer = ProvingGround.HitBoxes;
            box.Transform.LocalPosition = new(0, 0.4f + 0.6f * part, 0);
            box.Add<BoxCollider>().Size = new(0.5f, 0.6f, 0.4f);
        }
    }

    [GlobalCleanup]
    public void Close() => _world.Dispose();

    /// <summary>
    /// Ground check, move and depenetration of each character, as in a step of the server or a replayed step of the client.
    /// </summary>
    [Benchmark]
    public void MoveTenCharacters()
    {
        // Headings lie one radian apart and turn by 0.01 a call. With 0.1667 m a move, an
        // unhindered character walks a circle of about 16.7 m radius.
        _angle += 0.01f;
        for (var i = 0; i < Characters; i++)
            Move(i, new Vector2(MathF.Sin(_angle + i), MathF.Cos(_angle + i)) * 0.1667f);
    }

    void Move(int i, Vector2 way)
    {
        var mover = _movers[i];
        // The sphere's centre is 0.3 m above the feet and its radius 0.34 m, so it reaches 4 cm
        // below them.
        var isGrounded =
            _world.Physics.OverlapSphere(mover.Transform.Position + new Vector3(0, 0.3f, 0), 0.34f, _level, _found, Triggers.Skip) > 0;
        mover.Move(new(way.X, isGrounded ? -0.02f : -0.2f, way.Y));
        var feet = _capsules[i].Transform.Position;
        // Ends at 0.35 and 1.45 m with a radius of 0.35 m span 0 to 1.8 m, the same body as the
        // disabled capsule.
        var count = _world.Physics.OverlapCapsule(
            feet + new Vector3(0, 0.35f, 0),
            feet + new Vector3(0, 1.45f, 0),
            0.35f,
            _level,
            _found,
            Triggers.Skip
        );
        // The height of each push is dropped, so getting out of a wall or crate never lifts or
        // sinks the character.
        for (var j = 0; j < count; j++)
            if (_capsules[i].Penetrates(_found[j], out var direction, out var distance))
                mover.Move(direction with { Y = 0 } * distance);
    }

    /// <summary>What the client replays after one correction.</summary>
    [Benchmark]
    public void ReplayThirtyFiveMoves()
    {
        // The angle changes once for all 35 moves, so the character heads one way for up to 5.8 m.
        _angle += 0.01f;
        for (var i = 0; i < 35; i++)
            Move(0, new Vector2(MathF.Sin(_angle), MathF.Cos(_angle)) * 0.1667f);
    }

    [Benchmark]
    public int CastARay()
    {
        _angle += 0.01f;
        return _world.Physics.CastRay(new(0, 1.6f, 17), new(MathF.Sin(_angle), 0.01f, MathF.Cos(_angle)), 300, _shots, _hits);
    }

    /// <summary>A shot with lag compensation: moves all bodies to where they were, casts a ray and moves them back.</summary>
    [Benchmark]
    public int JudgeAShot()
    {
        // The shift forth and the shift back must cancel out, or the characters would drift from
        // call to call.
        for (var i = 0; i < Characters; i++)
            Put(i, new(0.5f, 0, 0));
        var count = CastARay();
        for (var i = 0; i < Characters; i++)
            Put(i, new(-0.5f, 0, 0));
        return count;
    }

    void Put(int i, Vector3 by)
    {
        _movers[i].IsEnabled = false;
        _movers[i].Transform.Position += by;
        _movers[i].IsEnabled = true;
    }

    /// <summary>From one place of the level to any other.</summary>
    [Benchmark]
    public bool FindAPath()
    {
        // The start advances by one place and the goal by seven: call 30 searches from place 30 to
        // place 10, since 210 % 200 = 10. They coincide at every hundredth call.
        _way++;
        return _world.Navigation.FindPath(_places[_way % _places.Count], _places[_way * 7 % _places.Count], _path);
    }
}
