using MiniFsm;

namespace Client.Views;

/// <summary>A character that somebody else controls is shown between the states that the server has sent.</summary>
sealed class CharacterUpdatePositionSimpleState(TransientClientControllerCharacter context, ManagerInterpolation interpolation)
    : FsmContextedBaseState<TransientClientControllerCharacter>(context)
{
    /// <summary>
    /// The look takes two of the server's steps to reach the newest one. So it turns evenly, and goes on when a state comes late.
    /// </summary>
    const float TurnSeconds = 2 * World.FixedDeltaTime;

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
        var look = Rotations.Look(Context.Model.LookDirection.Value);
        var (from, to, seconds) = (look, look, 0f);
        while (true)
        {
            var newest = Rotations.Look(Context.Model.LookDirection.Value);
            if (newest != to)
                (from, to, seconds) = (look, newest, 0);
            seconds += Context.World.FrameTime;
            look = Rotations.Slerp(from, to, seconds / TurnSeconds);
            Context.ViewCharacter.SetLookDirection(Vector3.Transform(Vector3.UnitZ, look));
            Context.CharSettings.Posture = Posture.Of(Context.Model);
            Context.Transform.Position = Context.MovableComponent.Position;
            yield return null;
        }
    }

    protected override void CustomExit() => interpolation.StopInterpolateEntity(_interpolationBehaviourId);
}
