using MiniFsm;

namespace Client.Views;

/// <summary>A character that somebody else controls is shown between the states that the server has sent.</summary>
sealed class CharacterUpdatePositionSimpleState(TransientClientControllerCharacter context, ManagerInterpolation interpolation)
    : FsmContextedBaseState<TransientClientControllerCharacter>(context)
{
    ID _interpolationBehaviourId;

    protected override void CustomEnter()
    {
        Context.ChangePosition(Context.Model.Position.Value);
        Context.ViewCharacter.SetLookDirection(Context.Model.LookDirection.Value);
        var entity = new InterpolationCharacterData(Context.Model);
        entity.OnInterpolatePosition += Context.ChangePosition;
        entity.OnInterpolateLookDirection += Context.ViewCharacter.SetLookDirection;
        entity.OnInterpolateMoveDirection += Context.ChangeMoveDirection;
        _interpolationBehaviourId = interpolation.RegisterInterpolationEntity(entity);
        SubscribeAggregator.Follow(Context.Model.IsJumping, isJumping => Context.ViewCharacter.ChangeJumping(isJumping));
    }

    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            Context.CharSettings.Posture = Posture.Of(Context.Model);
            Context.Transform.Position = Context.MovableComponent.Position;
            yield return null;
        }
    }

    protected override void CustomExit() => interpolation.StopInterpolateEntity(_interpolationBehaviourId);
}
