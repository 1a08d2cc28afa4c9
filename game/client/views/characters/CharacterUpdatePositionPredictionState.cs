/*
 * Moves the view of the player's own character while this state is active. The prediction moves
 * the body in fixed steps, HandleFixedStep records the position after each, and CustomExecute
 * draws the view in every frame towards a position that is spread over those steps. CustomEnter
 * registers the prediction and the step handler, and CustomExit releases both.
 */
using MiniFsm;

namespace Client.Views;

/// <summary>The player's own character follows the prediction, the camera and the move input.</summary>
sealed class CharacterUpdatePositionPredictionState(
    TransientClientControllerCharacter context,
    ManagerPrediction prediction,
    CameraController gameCamera,
    ManagerPlayerInput playerInput,
    EngineComponentFixedUpdateTimeProvider fixedSteps
) : FsmContextedBaseState<TransientClientControllerCharacter>(context)
{
    /// <summary>The view follows the body at this rate.</summary>
    const float FollowSpeed = 15;

    /// <summary>
    /// Takes the constructor's parameter and not Context, because field initializers run before the
    /// base constructor.
    /// </summary>
    readonly PredictionContext _predictionContext = new(context.CharSettings, context.MovableComponent, context.Model);
    SpreadSteps _steps;

    protected override void CustomEnter()
    {
        prediction.RegisterCharacterPrediction(_predictionContext);
        _steps.Begin(Context.MovableComponent.Position);
        fixedSteps.OnUpdate += HandleFixedStep;
        SubscribeAggregator.Follow(Context.MovableComponent.IsJumped, isJumping => Context.ViewCharacter.ChangeJumping(isJumping));
    }

    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            var view = Context.Transform;
            // The weight is 15 times the frame time, so 0.25 at 60 frames a second. It is capped
            // at 1, because after a frame longer than 1/15 of a second the view would otherwise
            // shoot past its target.
            view.Position = Vector3.Lerp(
                view.Position,
                _steps.Spread(Context.MovableComponent.Position, Context.World),
                Math.Min(FollowSpeed * Context.World.FrameTime, 1)
            );
            Context.ViewCharacter.SetLookDirection(gameCamera.Camera.Transform.Forward);
            Context.ChangeMoveDirection(playerInput.InputClient.MoveDirection.Vector);
            yield return null;
        }
    }

    protected override void CustomExit()
    {
        fixedSteps.OnUpdate -= HandleFixedStep;
        prediction.StopPrediction(_predictionContext);
    }

    /// <summary>Runs after the prediction has moved the body, because it was subscribed later.</summary>
    void HandleFixedStep() => _steps.Add(Context.MovableComponent.Position);
}
