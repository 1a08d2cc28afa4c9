/*
 * Passes commands for the fader on to its view through the model. A target travels as a one-time
 * event, while the on and off state is a property that the view follows. The caption goes through
 * a text component instead, which exists from CustomInit on.
 */
namespace Game.Client;

public class GuiModelContextSelections : ModelsComponentContainer
{
    public GameEvent<GameEventSimpleArg<Transform>> OnSelectTarget { get; } = new();
    public NotifierProperty<bool> Enable { get; } = new();
}

/// <summary>The fader, a dark backdrop in front of which the selected elements are shown.</summary>
public class GuiControllerContextSelections : GuiControllerElem<GuiModelContextSelections>
{
    /// <summary>
    /// The view binds its caption under this same key.
    /// </summary>
    public const string CaptionKey = "ContextSelection_MainText";

    GuiControllerComponentText _caption = null!;

    public void SelectObject(Transform target) => ViewModel.OnSelectTarget.Dispatch(this, new(target));

    public void SetSelectionText(string value) => _caption.Text = value;

    public void SetEnable(bool enable) => ViewModel.Enable.Value = enable;

    protected override void CustomInit() => _caption = ComponentContainer.AddText(CaptionKey);
}
