/*
 * Puts a soldier on a marked floor and lets CharacterAnimTest move him and tell his view the speed
 * and direction. The steps only change that component's properties; its next frame applies them.
 */
using Client.Views;

namespace Game.DevTools;

/// <summary>The soldier of a match runs in several directions, to compare his stride with his speed.</summary>
[SceneGroup(SceneGroup.Characters)]
sealed class LocomotionScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight();
        AddCamera(new Vector3(7, 3.5f, 8), new Vector3(0, 0.6f, 1.5f));
        Shapes.Add(Object, Shapes.Box, "#8C8577", new Vector3(0, -0.05f, 0), new Vector3(40, 0.1f, 40));
        // Thirteen lines each way, from -12 to 12, make squares of 2 units to judge the stride by.
        for (var meter = -12; meter <= 12; meter += 2)
        {
            Shapes.Add(Object, Shapes.Box, "#6F695D", new Vector3(meter, 0, 0), new Vector3(0.05f, 0.01f, 24));
            Shapes.Add(Object, Shapes.Box, "#6F695D", new Vector3(0, 0, meter), new Vector3(24, 0.01f, 0.05f));
        }
        var soldier = World.Copy(World.Resources.Load<ViewCharacter>("Prefabs/Views/ViewCharacter")!, Transform);
        soldier.SetIsMoving(true);
        var test = soldier.Object.Add<CharacterAnimTest>(test =>
        {
            test.Character = soldier;
            test.MoveSpeed = 2;
            test.MoveDirection = Vector3.UnitZ;
        });

        Step("Sideways", () => test.MoveDirection = -Vector3.UnitX, 0.6f);
        // The length here is about 2.83; CharacterAnimTest shortens it to 1 in its next frame,
        // giving about (0.71, 0, -0.71), and the check reads the shortened vector.
        Step("Backwards to the right", () => test.MoveDirection = new Vector3(2, 0, -2), 0.6f);
        Check("No faster than straight", () => MathF.Abs(test.MoveDirection.Length() - 1) < 0.001f);
        Step("Away from the camera", () => test.MoveDirection = new Vector3(-1, 0, -1), 0.6f);
        Step("Run", () => test.MoveSpeed = 5, 0.6f);
        // The walk lasts 3 seconds, so a return falls within 3.5. At speed 5 he is half a unit
        // away again after about 0.1 second.
        Check("He returns by himself", () => soldier.Transform.Position.Length() < 0.5f, 3.5f);
        KeyStep("R: return at once", Key.R);
    }
}
