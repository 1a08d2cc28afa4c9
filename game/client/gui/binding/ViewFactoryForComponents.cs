using System.Collections;
using EngineCore.CoroutineSystem;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Makes views and runs routines on behalf of the view components that are given it. Stands in the template.</summary>
public class ViewFactoryForComponents : GuiViewShooterBase<GuiModelShooterBase>
{
    public ICoroutineProcessor RegisterIEnumerateProcessor(IEnumerator routine) => ProcessAggregator.RegisterIEnumerateProcessor(routine);
}
