/*
 * Loads a level and finds places in it by the names of its marks: for the sun, the walker and four
 * standing soldiers. The level must be added before the first search. The steps then steer the
 * walker through Way or move him straight to a mark with Place, so renaming a mark in the level
 * breaks the scene.
 */
using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>The first arena, to be walked through: W, A, S, D and space, the right mouse button to look around.</summary>
sealed class ArenaScene : DeveloperScene
{
    protected override void Build()
    {
        var sun = AddDaylight();
        World.Resources.Load<Model>("levels/SceneGame_level_1")!.AddTo(Object.AddChild("Arena"));
        sun.Transform.Rotation = Figures.Find(Transform, "Sun").Rotation;

        var walker = Object.AddChild("Walker").Add<Walker>();
        Place("Spawn_3_First", -30);
        foreach (var mark in new[] { "Capture_A", "Capture_B", "Spawn_3_Second", "Sniper_1_Second" })
            AddSoldier(Figures.Find(Transform, mark));

        // Way keeps its value between frames, so he goes on walking until the next step sets it to
        // zero.
        Step("Ahead", () => walker.Way = Vector3.UnitZ, 1);
        Step("Stop", () => walker.Way = Vector3.Zero);
        Check("One walks on firm ground", () => walker.Transform.Position.Y is > -0.02f and < 0.02f);
        Visit("First's high floor", "Sniper_1_First", 0);
        Visit("Under the crane", "Cover_9_First", 20);
        Visit("In the shed", "Heal_2_First", -140);

        void Visit(string title, string mark, float turn) => Step(title, () => Place(mark, turn), 0.8f);

        void Place(string mark, float turn)
        {
            var place = Figures.Find(Transform, mark);
            // The turn is added to the mark's own heading: 0 looks where the mark looks, -30 looks
            // 30 degrees aside from it.
            walker.Transform.Set(place.Position, place.Rotation * Rotations.FromEuler(0, turn));
        }
    }

    void AddSoldier(Transform place)
    {
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", "Idle", loops: true);
        var soldier = Figures.Add(Object, "models/soldier", "SoldierView", graph);
        soldier.Transform.Set(place.Position, place.Rotation);
    }
}
