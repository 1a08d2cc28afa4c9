/*
 * Times how the draw list is filled from a world with many renderers. Furnish sets up the things
 * once and Collect refills the same list from the same view, with no step in between, so each call
 * sees an unchanged scene.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>A large level of 2,000 things, 40 shapes in 10 materials, about a fifth of them in view, and 500 more that pools have put away.</summary>
[MemoryDiagnoser, ShortRunJob]
public class VisualsBenchmarks
{
    readonly World _world = new(new Host { Clock = new ManualClock() });
    readonly DrawList _list = new();
    readonly View _view = View.Perspective(new Vector3(0, 1.7f, 0), Quaternion.Identity, 60, 16 / 9f, 0.1f, 500);

    [GlobalSetup]
    public void Furnish()
    {
        var materials = Enumerable.Range(0, 10).Select(_ => new Material(Material.Lit)).ToArray();
        var meshes = Enumerable.Range(0, 40).Select(_ => new Mesh("", [new(-1, 0, 0), new(0, 1, 0), new(1, 0, 0)], [0, 1, 2])).ToArray();
        var random = new Random(1);
        for (var i = 0; i < 2500; i++)
        {
            // The first 2,000 things are scattered by a fixed seed; the rest are 100,000 m up, far
            // beyond the view's 500 m.
            var place =
                i < 2000 ? new Vector3(random.NextSingle() * 120 - 60, 0, random.NextSingle() * 120 - 60) : new Vector3(0, 100000, 0);
            _world
                .Create("Thing")
                .Add<MeshRenderer>(thing =>
                {
                    // Since 40 is a multiple of 10, each mesh meets just one material: mesh 13
                    // comes with material 3. That makes 40 pairs, not 400.
                    thing.Mesh = meshes[i % 40];
                    thing.Material = materials[i % 10];
                })
                .Transform.Position = place;
        }
    }

    [Benchmark]
    public int Collect()
    {
        _list.Fill(_world, _view);
        return _list.Solid.Length;
    }
}
