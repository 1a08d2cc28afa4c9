using MiniFsm;

namespace Client.Views;

/// <summary>A character that somebody else controls is shown between the states that the server has sent.</summary>
sealed class CharacterUpdatePositionSimpleState(TransientClientControllerCharacter context, ManagerInterpolation interpolation)
    : FsmContextedBaseState<TransientClientControllerCharacter>(context)
{
    /// <summary>How fast the look follows the server's states, which alone would make it stutter.</summary>
    const float TurnRate = 30;

    ID _interpolationBehaviourId;

    protected override void CustomEnter()
    {
        Context.ChangePosition(Context.Model.Position.Value);
        var entity = new InterpolationCharacterData(Context.Model);
        entity.OnInterpolatePosition += Context.ChangePosition;
        entity.OnInterpolateMoveDirection += Context.ChangeMoveDirection;
        _interpolationBehaviourId = interpolation.RegisterInterpolationEntity(entity);
        SubscribeAggregator.Follow(Context.Model.IsJumping, isJumping => Context.ViewCharacter.ChangeJumping(isJumping));
    }

    protected override IEnumerator CustomExecute()
    {
        // Rotations, because a mixture of two opposite directions points at the sky or at the ground.
        for (var look = Rotations.Look(Context.Model.LookDirection.Value); ; )
        {
            var target = Rotations.Look(Context.Model.LookDirection.Value);
            look = Rotations.Slerp(look, target, 1 - MathF.Exp(-TurnRate * Context.World.FrameTime));
            Context.ViewCharacter.SetLookDirection(Vector3.Transform(Vector3.UnitZ, look));
            Context.CharSettings.Posture = Posture.Of(Context.Model);
            Context.Transform.Position = Context.MovableComponent.Position;
            yield return null;
        }
    }

    protected override void CustomExit() => interpolation.StopInterpolateEntity(_interpolationBehaviourId);
}
