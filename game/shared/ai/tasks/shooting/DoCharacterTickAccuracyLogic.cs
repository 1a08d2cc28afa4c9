/*
 * Rolls for a hit using an accuracy that depends on distance, then writes a direction towards a
 * visible point of the target or just beside one of its hit boxes. It only prepares the shot; the
 * direction is read by whichever task pulls the trigger. The action succeeds even if the target is
 * not seen, and then the previous direction stays.
 */
namespace Game.Match;

/// <summary>Decides whether the next shot is meant to hit, and gives its direction. A miss goes just past the head or the body.</summary>
public sealed class DoCharacterTickAccuracyLogic(
    Parameter<Vector3> shootingDirection,
    Parameter<float> lowDistance,
    Parameter<float> highDistance,
    Parameter<float> accuracyLowDistance,
    Parameter<float> accuracyHighDistance,
    Parameter<float> headshotChance,
    Parameter<ID> idCharacterTarget
) : AiAction
{
    const float MaxColliderSide = 100;

    protected override void Execute()
    {
        if (
            Agent.VisibilityChecker.VisibleCharacters.TryGetValue(idCharacterTarget.Value, out var seen)
            && Agent.Resolve<ManagerControllerCharacters>().TryGetController(idCharacterTarget.Value, out var target)
        )
            shootingDirection.Value = IsHit(target.Root.Position) ? GetHitDirection(seen) : GetMissDirection(target);
        End(true);
    }

    bool IsHit(Vector3 target)
    {
        var range = highDistance.Value - lowDistance.Value;
        // An accuracy of 80 at distance 10 and 40 at distance 50 gives part 0.5 and accuracy 60 at
        // distance 30. Equal distances would divide by zero, so the low accuracy is used then.
        var part = range == 0 ? 0 : Math.Clamp((Vector3.Distance(Agent.ShootPivot.Position, target) - lowDistance.Value) / range, 0, 1);
        return accuracyLowDistance.Value + (accuracyHighDistance.Value - accuracyLowDistance.Value) * part > Random.Int(0, 100);
    }

    Vector3 GetHitDirection(CharacterVisibleContainer seen)
    {
        var prefersHead = headshotChance.Value > Random.Int(0, 100);
        // Either preference gives way to the other part if only that one is visible.
        var takesHead = prefersHead ? seen.HeadVisiblePoints.Count > 0 : seen.BodyVisiblePoints.Count == 0;
        var points = takesHead ? seen.HeadVisiblePoints : seen.BodyVisiblePoints;
        return points.Count > 0 ? PickRandom(points).Position - Agent.ShootPivot.Position : Agent.Model.LookDirection.Value;
    }

    Vector3 GetMissDirection(ControllerCharacter target)
    {
        var body = target.CharacterSceneObjectsSettings;
        var hitBox = Random.Int(0, 2) == 0 ? body.Head : body.Body;
        var center = hitBox.Transform.Position;
        var roll = Random.Int(-18, 40);
        var yaw = Random.Int(0, 100) < 50 ? -90 : 90;
        var side = Vectors.Normalize(Vector3.Transform(center - Agent.ShootPivot.Position, Rotations.FromEuler(0, yaw, roll)));
        // Starting far out along the sideways direction makes the closest point lie on the hit
        // box's surface. The next line goes on past it by 10 to 100 percent of the distance from
        // centre to edge.
        var edge = hitBox.ClosestPoint(center + side * MaxColliderSide);
        return edge + (edge - center) * Random.Float(0.1f, 1) - Agent.ShootPivot.Position;
    }
}
