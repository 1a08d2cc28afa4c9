using System.Collections;
using EngineCore.CoroutineSystem;

namespace EngineCore.GuiSystem;

/// <summary>Answers requests, one at a time: a newer one ends the one under way.</summary>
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
                // Whoever waits goes on too if the animation was cut short or has failed.
                _playing.OnComplete += _ => request.Done();
            }
        );

    protected abstract IEnumerator Play(AnimateArgs request);
}
