namespace EngineCore.GuiSystem;

public class GuiModelSniperAim : GuiModelShooterBase
{
    /// <summary>0 without zoom, 1 at full zoom.</summary>
    public NotifierProperty<float> Progress { get; } = new();

    /// <summary>The scope's radius at full zoom, as a fraction of the screen's longer side.</summary>
    public float AimRadiusEndValue { get; set; }
}

/// <summary>The scope of a zoomed weapon.</summary>
public class GuiControllerSniperAim : GuiControllerShooterBase<GuiModelSniperAim>
{
    public void SetProgress(float progress) => ViewModel.Progress.Value = progress;

    /// <summary>Takes effect with the next change of the progress.</summary>
    public void SetAimRadius(float radius) => ViewModel.AimRadiusEndValue = radius;
}
