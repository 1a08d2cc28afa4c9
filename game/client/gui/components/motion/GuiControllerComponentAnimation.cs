namespace EngineCore.GuiSystem;

public class GuiControllerComponentAnimation : GuiControllerComponentBase<ModelComponentAnimation>
{
    /// <summary>Asks the view to animate. Yield the result to wait for the end.</summary>
    public IEnumerator Animate(ISpeedProvider? speed = null)
    {
        var request = new AnimateArgs(speed ?? new SpeedProvider(1));
        Model.OnEvent.Dispatch(this, request);
        return request.DoAnimate();
    }
}
