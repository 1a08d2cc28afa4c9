/*
 * Ties a visualizer to one history model. Init stores the model before it calls CustomInit, so
 * derived classes can subscribe to its events there and drop them in CustomUninit.
 */
namespace EngineCore.GuiSystem;

/// <summary>Follows the history and places the views of its screens.</summary>
public abstract class AbstractGUIVisualizer(BaseGUISceneObjectReference sceneObjectReference)
{
    protected BaseGUISceneObjectReference SceneObjectReference { get; } = sceneObjectReference;

    protected GUIHistoryModel HistoryModel { get; private set; } = null!;

    public void Init(GUIHistoryModel historyModel)
    {
        HistoryModel = historyModel;
        CustomInit();
    }

    public void Uninit() => CustomUninit();

    protected abstract void CustomInit();

    protected abstract void CustomUninit();
}
