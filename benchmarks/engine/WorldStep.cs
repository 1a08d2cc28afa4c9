/*
 * Times one step of a world of small object trees, some of which turn in each frame. Furnish makes
 * 200 roots with nine children each.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>A world of 2,000 scene objects, 300 of them with a frame callback.</summary>
[ShortRunJob, MemoryDiagnoser]
public class WorldStep
{
    readonly World _world = new(new Host { Clock = new ManualClock() });

    sealed class Spinner : Component
    {
        protected override void Frame() => Transform.Turn(System.Numerics.Vector3.UnitY, 1);
    }

    [GlobalSetup]
    public void Furnish()
    {
        for (var i = 0; i < 200; i++)
        {
            var root = _world.Create("root");
            for (var j = 0; j < 9; j++)
                root.AddChild("child");
            // The first 150 roots get two spinners, on the root and on its fifth child, so that
            // child turns within a parent that turns too.
            if (i < 150)
            {
                root.Add<Spinner>();
                root.Transform.Children[4].Object.Add<Spinner>();
            }
        }
    }

    [Benchmark]
    public void Step() => _world.Step(1 / 60.0);
}
