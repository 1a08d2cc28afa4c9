using MiniFsm;

namespace Client.Views;

/// <summary>The player's own character follows the prediction, the camera and the move input.</summary>
sealed class CharacterUpdatePositionPredictionState(
    TransientClientControllerCharacter context,
    ManagerPrediction prediction,
    CameraController gameCamera,
    ManagerPlayerInput playerInput
) : FsmContextedBaseState<TransientClientControllerCharacter>(context)
{
    /// <summary>The body moves in fixed steps; the view follows it at this rate.</summary>
    const float FollowSpeed = 15;

    readonly PredictionContext _predictionContext = new(context.CharSettings, context.MovableComponent, context.Model);

    protected override void CustomEnter()
    {
        prediction.RegisterCharacterPrediction(_predictionContext);
        SubscribeAggregator.Follow(Context.MovableComponent.IsJumped, isJumping => Context.ViewCharacter.ChangeJumping(isJumping));
    }

    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            var view = Context.Transform;
            view.Position = Vector3.Lerp(
                view.Position,
                Context.MovableComponent.Position,
                Math.Min(FollowSpeed * Context.World.FrameTime, 1)
            );
            Context.ViewCharacter.SetLookDirection(gameCamera.Camera.Transform.Forward);
            Context.ChangeMoveDirection(playerInput.InputClient.MoveDirection.Vector);
            yield return null;
        }
    }

    protected override void CustomExit() => prediction.StopPrediction(_predictionContext);
}
