/*
 * Times the animation of ten soldiers, alone and together with collecting them for drawing. Enlist
 * builds one animator graph, with a blend of movement clips and a layer for the upper body, and
 * shares it and the model's clips among all the soldiers. Each soldier also carries an Aim, which
 * sets the goals for its gaze and hands through IPoseListener.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>Ten soldiers that run, wave with the upper body, look somewhere and hold their weapon with both hands.</summary>
[MemoryDiagnoser, ShortRunJob]
public class SoldierBenchmarks
{
    readonly World _world = new(new Host { Clock = new ManualClock(), Library = new Library(Library.FindContentFolder()) });
    readonly DrawList _list = new();
    readonly View _view = View.Perspective(new Vector3(0, 1.7f, -12), Quaternion.Identity, 60, 16 / 9f, 0.1f, 500);

    sealed class Aim : Component, IPoseListener
    {
        public void SetGoals(Animator animator)
        {
            // The goals are fixed in the soldier's own space and converted at each call, so they
            // hold wherever he stands and faces.
            var front = Transform.ToWorld(new Vector3(0, 1.3f, 0.5f));
            animator.SetLookAt(Transform.ToWorld(new Vector3(0, 3, 10)), 1, 0.3f, 1);
            animator.SetGoalPosition(IkGoal.LeftHand, front, 1);
            animator.SetGoalRotation(IkGoal.LeftHand, Transform.Rotation, 1);
            animator.SetGoalRotation(IkGoal.RightHand, Transform.Rotation, 1);
        }
    }

    [GlobalSetup]
    public void Enlist()
    {
        _world.Error += (error, _) => throw error;
        var graph = new AnimatorGraph();
        var move = new ClipBlend("x", "y").Add(0, 0, "Idle");
        // Walking clips sit at half the distance of running clips: "FR" walks at 0.35, 0.35 and
        // runs at 0.7, 0.7. Diagonals use 0.7 to keep about the same distance from the middle as
        // straight ways.
        foreach (
            var (way, x, y) in new[]
            {
                ("F", 0f, 1f),
                ("FR", 0.7f, 0.7f),
                ("R", 1, 0),
                ("BR", 0.7f, -0.7f),
                ("B", 0, -1),
                ("BL", -0.7f, -0.7f),
                ("L", -1, 0),
                ("FL", -0.7f, 0.7f),
            }
        )
            move.Add(x / 2, y / 2, "Walk_" + way).Add(x, y, "Run_" + way);
        graph.AddLayer("Base").AddState("move", move);
        graph.AddLayer("UpperBody", "Spine").AddState("aim", "Idle", loops: true);

        var model = _world.Resources.Load<Model>("models/soldier")!;
        for (var i = 0; i < 10; i++)
        {
            var soldier = _world.Create("Soldier");
            soldier.Transform.Position = new Vector3(i - 5, 0, 0);
            model.Furnish(soldier, "SoldierView");
            soldier.Add<Aim>();
            // The graph is set inside the callback, before the calls below name its layer and
            // parameters.
            var animator = soldier.Add<Animator>(animator =>
            {
                animator.Graph = graph;
                animator.Clips = model.Clips;
                animator.IkBones = new IkBones("Chest", "Head", "Hand_L", "Hand_R");
            });
            animator.SetLayerWeight("UpperBody", 0.8f);
            // Spreads the soldiers over a circle of radius 0.7, between walking at 0.5 and running
            // at 1, so they need a blend. Soldier 0 gets 0, 0.7.
            animator.SetFloat("x", MathF.Sin(i) * 0.7f);
            animator.SetFloat("y", MathF.Cos(i) * 0.7f);
        }
    }

    /// <summary>A whole step of their world, without a picture.</summary>
    [Benchmark]
    public void Move() => _world.Step(1 / 60.0);

    /// <summary>The same step, and filling the draw list with the soldiers.</summary>
    [Benchmark]
    public int MoveAndCollect()
    {
        // The step comes first, so the list is filled from the world as this step left it.
        _world.Step(1 / 60.0);
        _list.Fill(_world, _view);
        return _list.Bones.Length;
    }
}
