namespace EngineCore.GuiSystem;

/// <summary>Creates views and runs routines on behalf of the view components of its template.</summary>
public class ViewFactoryForComponents : GuiViewShooterBase<GuiModelShooterBase>
{
    public ICoroutineProcessor RegisterIEnumerateProcessor(IEnumerator routine) => ProcessAggregator.RegisterIEnumerateProcessor(routine);
}
