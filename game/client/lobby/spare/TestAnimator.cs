namespace EngineCore.GuiSystem;

/// <summary>Lets a developer play an animator's "show" and "hide" animations, or jump to their ends.</summary>
public class TestAnimator : Component
{
    const float ToTheEnd = 2147483648;

    public Animator Animator { get; set; } = null!;

    public void SetShowAnim() => Animator.SetTrigger(GuiControllerComponentNotificator.ShowTrigger);

    public void SetHideAnim() => Animator.SetTrigger(GuiControllerComponentNotificator.HideTrigger);

    public void FastSetShowAnim()
    {
        SetShowAnim();
        Finish();
    }

    public void FastSetHideAnim()
    {
        SetHideAnim();
        Finish();
    }

    void Finish()
    {
        // The first call ends the transition, the second the state that it led to.
        Animator.Advance(ToTheEnd);
        Animator.Advance(ToTheEnd);
    }
}
