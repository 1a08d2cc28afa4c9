/*
 * Tests that movement is repeatable. Build places two soldiers, gives both bodies to a
 * MoveComponentTest and feeds key presses into the world's input as a player would. The first
 * soldier runs, jumps and stops; U then replays the recorded input on the second, and the last
 * check compares where they ended.
 */
namespace Game.DevTools;

/// <summary>The first arena with a controllable soldier and a second one that replays his input.</summary>
[SceneGroup(SceneGroup.Simulation)]
sealed class MovementScene : DeveloperScene
{
    static readonly Vector3 _start = new(4.5f, 0, -24.5f);

    protected override void Build()
    {
        AddDaylight();
        PhysicsLayers.Arrange(World.Physics);
        AddArena();
        var walker = AddSoldier("models/rifle", _start, out var figure);
        var follower = AddSoldier("models/sniper", _start - Vector3.UnitX, out _);
        // The three properties are filled in the callback because the component's Started method
        // reads them.
        var test = Object.Add<MoveComponentTest>(test =>
        {
            test.Walker = walker;
            test.Follower = follower;
            test.Definition = new DefinitionCharacter { speed = 5 };
        });
        // The camera follows the drawn figure, which is interpolated between fixed steps, and not
        // the body, which moves only in those steps.
        AddCamera(_start + new Vector3(0, 2.9f, -5), _start + new Vector3(0, 1.4f, 0))
            .Object.Add<ChaseCamera>(chase => chase.Target = figure.Transform);

        // Hold leaves the key down, so W still applies during the jump and the step aside, until
        // Release.
        Step("Run ahead (W)", () => Hold(Key.W), 1.2f);
        Check("Six metres", () => test.Walked.Position.Z > _start.Z + 6, 2);
        Step("Run and jump (Space)", () => Tap(Key.Space), 0.45f);
        Check("In the air", () => test.Walked.IsJumped.Value && test.Walked.Position.Y > 0.5f, 0.5f);
        Step("Aside (D)", () => Hold(Key.D), 0.8f);
        Step("Slowly (Shift)", () => Hold(Key.LeftShift), 0.6f);
        Step("Stand", () => Release(Key.W, Key.D, Key.LeftShift), 0.3f);
        Step("Do it again (U)", () => Tap(Key.U), 0.5f);
        // Apart is null before the first replay, and a comparison with null is false, so the check
        // cannot pass early.
        Check("To the same place", () => test.Apart < 1e-4f, 0.5f);
    }

    CharacterSettings AddSoldier(string weapon, Vector3 place, out WalkingFigure figure)
    {
        var body = Object.AddChild("Body", SoldierBody.Furnish);
        body.Layer = PhysicsLayers.ClientMovement;
        body.Transform.Position = place;
        figure = WalkingFigure.Add(Object, weapon, body.Transform);
        return body.Get<CharacterSettings>()!;
    }

    void Hold(Key key) => World.Input.Feed.Set(key, true);

    void Release(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            World.Input.Feed.Set(key, false);
    }

    /// <summary>
    /// Suits keys read through IsPressed, such as Space and U. A key read through IsHeld needs
    /// Hold, as it is already up again here.
    /// </summary>
    void Tap(Key key)
    {
        Hold(key);
        Release(key);
    }
}
