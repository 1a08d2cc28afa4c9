namespace EngineCore.GuiSystem;

/// <summary>Plays animation requests one at a time; a new request ends the current one.</summary>
public abstract class GuiViewComponentAnimation : GuiViewComponentBase<ModelComponentAnimation>
{
    ICoroutineProcessor? _playing;

    protected bool IsPlaying => _playing is { IsCompleted: false };

    protected override void CustomInit() =>
        Listen(
            Model.OnEvent,
            (_, request) =>
            {
                if (IsPlaying)
                    _playing!.Stop();
                request.Handle();
                _playing = Run(Play(request));
                // The requester also continues if the animation is interrupted or fails.
                _playing.OnComplete += _ => request.Done();
            }
        );

    protected abstract IEnumerator Play(AnimateArgs request);
}
