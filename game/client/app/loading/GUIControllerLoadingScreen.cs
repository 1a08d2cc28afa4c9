namespace Client;

public class GUIModelLoadingScreen : GuiModelShooterBase
{
    /// <summary>The loading progress, from 0 to 100.</summary>
    public NotifierProperty<int> LoadingProgress { get; } = new();
}

public class GUIControllerLoadingScreen : GuiControllerShooterBase<GUIModelLoadingScreen>
{
    /// <param name="progress">From 0 to 1.</param>
    public void SetProgress(float progress) => ViewModel.LoadingProgress.Value = (int)Math.Clamp(MathF.Round(progress * 100), 0, 100);
}
