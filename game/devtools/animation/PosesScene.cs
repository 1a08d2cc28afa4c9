/*
 * Shows two soldiers made by AddSoldier, each with a graph of a single looping state. The first
 * runs with IkTest beside his animator, which pulls his hands to two balls; the second is held
 * still by AnimatorPositionEditor. The steps change the properties of these two components, and
 * tweens make the changes gradual.
 */
using Client.Views;

namespace Game.DevTools;

/// <summary>A soldier whose hands are pulled to two balls while he runs, and one who holds a single moment of a clip.</summary>
[SceneGroup(SceneGroup.Characters)]
sealed class PosesScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddArena();
        AddCamera(new Vector3(5, 1.9f, -0.4f), new Vector3(0, 1, -0.4f));

        var running = AddSoldier("Walk_F", new Vector3(0, 0, -3.2f));
        running.IkBones = new IkBones("Spine", "Head", "Hand_L", "Hand_R");
        // The balls are children of the runner, so they move with him and their places are given
        // relative to him.
        var left = Shapes.Add(running.Object, Shapes.Ball, "#F2A31C", new Vector3(-0.5f, 1.7f, 0.25f), new Vector3(0.12f)).Transform;
        var right = Shapes.Add(running.Object, Shapes.Ball, "#2F6FD0", new Vector3(0.5f, 1.2f, 0.35f), new Vector3(0.12f)).Transform;
        var test = running.Object.Add<IkTest>(test =>
        {
            test.LeftHandPivot = left;
            test.RightHandPivot = right;
            // With the default TimeReturn of 2 seconds he covers about 3 units, from z -3.2 to
            // about -0.2, before he is put back.
            test.Speed = 1.5f;
        });

        var posed = AddSoldier("Reload", new Vector3(0.6f, 0, 1.6f));
        Figures.Arm(posed, "PivotWeapon", "models/rifle", "ViewCharacter");
        posed.Transform.Rotation = Rotations.FromEuler(0, 100);
        var pose = posed.Object.Add<AnimatorPositionEditor>(pose =>
        {
            pose.Animator = posed;
            // Must be the state name that AddSoldier gives, whatever the clip is.
            pose.StateName = "only";
            pose.Time = 0.4f;
        });

        Step(
            "Pull the hands",
            () =>
            {
                // The weights are still 0 when the pass is switched on, so the hands don't jump;
                // the tween then raises both together.
                test.IkPass = true;
                World.Tween(this, 0, 1, 0.6f, weight => test.LeftWeight = test.RightWeight = weight);
            },
            0.8f
        );
        Check("The left one is there", () => Vector3.Distance(running.Transform.GetPart("Hand_L").Position, left.Position) < 0.1f, 0.5f);
        Step(
            "Raise the left",
            () => World.Tween(this, 1.7f, 1.1f, 0.8f, height => left.LocalPosition = left.LocalPosition with { Y = height }),
            1
        );
        // The weights stay at 1, but IkTest now sends 0, so the pull ends at once instead of
        // fading.
        Step("Let go", () => test.IkPass = false);
        // Setting Time is enough, because the editor component shows the pose anew in each frame.
        Step("Another moment", () => World.Tween(this, 0, 1, 1.5f, time => pose.Time = time), 1.6f);
    }

    Animator AddSoldier(string clip, Vector3 place)
    {
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", clip, loops: true);
        var soldier = Figures.Add(Object, "models/soldier", "SoldierView", graph);
        soldier.Transform.Position = place;
        return soldier;
    }
}
