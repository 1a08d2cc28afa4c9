namespace EngineCore.GuiSystem;

/// <summary>A bar that stands in the world and faces the camera.</summary>
public class GUIControllerProgressBar : GuiControllerShooterBase<GUIModelProgressBar>
{
    public ID ID { get; set; }

    public void SetProgress(float progress) => ViewModel.Progress.Value = progress;

    public void SetBillboardTarget(Camera camera) => ViewModel.GameCamera.Value = camera;

    public void SetPivot(Transform pivot) => ViewModel.Pivot.Value = pivot;
}
