using Client.Views;
using Game.Views;

namespace EngineCore.GuiSystem;

/// <summary>A canvas can't stand in the world, so this bar is a box that is scaled along its width.</summary>
public class GUIViewProgressBar : GuiViewShooterBase<GUIModelProgressBar>
{
    /// <summary>Stands at the end from which the bar fills.</summary>
    public Transform Fill { get; set; } = null!;

    public Billboard Billboard { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.Progress, progress => Fill.LocalScale = new Vector3(Math.Clamp(progress, 0, 1), 1, 1));
        SubscribeAggregator.Follow(ViewModel.GameCamera, camera => Billboard.SetTarget(camera?.Transform));
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FollowPivot));
    }

    void FollowPivot()
    {
        if (ViewModel.Pivot.Value.Exists())
            Transform.Position = ViewModel.Pivot.Value.Position;
    }
}
