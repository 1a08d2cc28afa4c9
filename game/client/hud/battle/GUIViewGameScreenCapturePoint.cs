/*
 * Gives each capture point in the model its own progress bar under CapturePointPivot.
 */
namespace EngineCore.GuiSystem;

public class GUIViewGameScreenCapturePoint : GuiViewModeScreen<GUIModelGameScreenCapturePoint>
{
    public SceneObject CapturePointPivot { get; set; } = null!;

    protected override void CustomInit()
    {
        // Catches the points added from now on, while the loop below covers those that were in the
        // model before the screen opened.
        SubscribeAggregator.ListenEvent(ViewModel.CapturePoints.OnAddItem, (_, args) => AddBar(args.Value));
        foreach (var point in ViewModel.CapturePoints.Values)
            AddBar(point);
        base.CustomInit();
    }

    void AddBar(GUIModelCapturePoint point) =>
        CreateInnerView<CapturePointUIProgressBar, GUIModelCapturePoint>(GUIMap.Widgets.ViewUICapturePoint, point, CapturePointPivot);
}
