namespace EngineCore.GuiSystem;

/// <summary>Passes the zoom progress to the zoom components on its object.</summary>
public class GuiViewSniperAim : GuiViewShooterBase<GuiModelSniperAim>
{
    List<AbstractGuiComponentSniperZoom>? _components;

    protected override void CustomInit()
    {
        if (_components is null)
            Object.GetAll(_components = []);
        foreach (var component in _components)
            SubscribeAggregator.Follow(ViewModel.Progress, _ => component.Show(ViewModel));
    }
}
