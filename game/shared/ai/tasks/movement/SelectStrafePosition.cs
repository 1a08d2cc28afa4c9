namespace Game.Match;

/// <summary>
/// Picks a point a few steps to the left or right of the line to a target. In a narrow passage it picks one behind or ahead
/// instead, and fails only if those are blocked too.
/// </summary>
public sealed class SelectStrafePosition(Parameter<ID> idCharacterTarget, Parameter<Vector3> movePosition) : AiAction
{
    const float ChanceKeepSide = 25;

    readonly NavPath _path = new();
    int _side = 1;

    protected override void Execute()
    {
        if (!Agent.Resolve<ManagerControllerCharacters>().TryGetController(idCharacterTarget.Value, out var target))
        {
            End(false);
            return;
        }
        if (Random.Int(0, 100) >= ChanceKeepSide)
            _side = -_side;
        End(TryEitherSide(target, 65, 105) || TryEitherSide(target, 135, 180) || TryEitherSide(target, 0, 45));
    }

    bool TryEitherSide(ControllerCharacter target, float minAngle, float maxAngle)
    {
        if (TryStep(target, _side * Random.Float(minAngle, maxAngle)))
            return true;
        _side = -_side;
        return TryStep(target, _side * Random.Float(minAngle, maxAngle));
    }

    /// <summary>The point has to be in a nearly straight line, and the target has to stay in view from it.</summary>
    bool TryStep(ControllerCharacter target, float angle)
    {
        var ahead = Vectors.Normalize((target.Root.Position - Agent.Position) with { Y = 0 });
        var step = Vector3.Transform(ahead, Rotations.FromEuler(0, angle)) * Random.Float(2.2f, 4.2f);
        if (
            !Navigation.FindPath(Agent.Position, Agent.Position + step, _path)
            || _path.Length < 1.5f
            || _path.Length > step.Length() * 1.2f
        )
            return false;
        var point = _path.Corners[^1];
        var eye = point + Agent.ShootPivot.Position - Agent.Position;
        var toHead = target.CharacterSceneObjectsSettings.Head.Transform.Position - eye;
        if (Agent.MeasureClearance(eye, toHead, toHead.Length()) < toHead.Length())
            return false;
        movePosition.Value = point;
        return true;
    }
}
