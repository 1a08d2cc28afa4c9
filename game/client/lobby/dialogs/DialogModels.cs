/*
 * Holds the models through which dialog views and their controllers talk. In the accept and
 * confirm dialogs the controller writes the texts and the view follows them, while clicks come
 * back as events. The typed address of GuiModelOption runs the other way, from view to controller.
 * Texts start empty and not null, so views can measure or capitalise them at once.
 */
namespace Client;

public class GuiModelAcceptDialog : GuiModelShooterBase
{
    public NotifierProperty<string> HeadLineText { get; } = new(value: "");
    public NotifierProperty<string> MainText { get; } = new(value: "");
    public NotifierProperty<string> ButtonText { get; } = new(value: "");
    public GameEvent<GameEventArgs> ViewButtonClick { get; } = new();
    public GuiModelItemWidget ItemWidget { get; } = new();
}

public class GuiModelConfirmDialog : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewYesButtonClick { get; } = new();
    /// <summary>
    /// Raised by the no button and by the cross alike.
    /// </summary>
    public GameEvent<GameEventArgs> ViewNoButtonClick { get; } = new();
    public NotifierProperty<string> HeadLineText { get; } = new(value: "");
    public NotifierProperty<string> MainText { get; } = new(value: "");
    /// <summary>
    /// While this is empty, GuiViewConfirmDialog hides the label.
    /// </summary>
    public NotifierProperty<string> SupportText { get; } = new(value: "");
    public GuiModelItemWidget ItemWidget { get; } = new();
}

public class GuiModelOption : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOnClickStandard { get; } = new();
    public GameEvent<GameEventArgs> ViewOnClickCustom { get; } = new();
    public NotifierProperty<string> InputFieldText { get; } = new(value: "");
}

public class GuiModelActionButton : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOnClick { get; } = new();
    public GameEvent<GameEventArgs> ViewOnActionClick { get; } = new();
    public NotifierProperty<bool> Visible { get; } = new();
    public NotifierProperty<string> Text { get; } = new(value: "");
    public GuiModelItemWidget Item { get; } = new();
}
