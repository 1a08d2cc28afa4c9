/*
 * Wires one settings panel to a GuiModelActionWidget. Values flow from the model to the sliders,
 * while slider input and button clicks leave as the model's events, so nothing here changes a
 * setting itself. The slider ranges are read from the model's Config once, during CustomInit.
 */
namespace EngineCore.GuiSystem;

/// <summary>Sliders for the size, opacity and touch area of the selected control. A template may leave out the last and any button.</summary>
public class GuiViewActionWidget : GuiViewShooterBase<GuiModelActionWidget>
{
    public ScrollBar SliderScale { get; set; } = null!;
    public ScrollBar SliderAlpha { get; set; } = null!;
    public ScrollBar? SliderInteractiveAreaScale { get; set; }
    public Button? ButtonDefaultScale { get; set; }
    public Button? ButtonDefaultAlpha { get; set; }
    public Button? ButtonDefaultInteractiveAreaScale { get; set; }
    public Button? ButtonDefaultPosition { get; set; }
    public Button? ButtonDefaultSettings { get; set; }

    protected override void CustomInit()
    {
        var model = ViewModel;
        var config = model.Config;
        SubscribeAggregator.Connect(SliderScale, model.ViewScale, model.OnInputChangeScale, config.MinViewScale, config.MaxViewScale);
        SubscribeAggregator.Connect(SliderAlpha, model.Alpha, model.OnInputChangeAlpha, config.MinAlpha, config.MaxAlpha);
        // The pattern copies the property into a non-null local; a panel without this slider
        // leaves the model's InteractiveAreaScale unshown, and the other bindings still work.
        if (SliderInteractiveAreaScale is { } slider)
            SubscribeAggregator.Connect(
                slider,
                model.InteractiveAreaScale,
                model.OnInputChangeInteractiveScale,
                config.MinInteractiveScale,
                config.MaxInteractiveScale
            );
        Connect(ButtonDefaultScale, model.OnClickDefaultScale);
        Connect(ButtonDefaultAlpha, model.OnClickDefaultAlpha);
        Connect(ButtonDefaultInteractiveAreaScale, model.OnClickDefaultInteractiveAreaScale);
        Connect(ButtonDefaultPosition, model.OnClickDefaultPosition);
        Connect(ButtonDefaultSettings, model.OnClickDefaultSettings);
    }

    /// <summary>
    /// Skips a null button, so CustomInit can list the full set of resets whatever the template
    /// built.
    /// </summary>
    void Connect(Button? button, GameEvent<GameEventArgs> click)
    {
        if (button is not null)
            SubscribeAggregator.Raise(button, click);
    }
}
