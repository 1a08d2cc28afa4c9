namespace EngineCore.GuiSystem;

public class ModelInputField : ModelComponentBase
{
    /// <summary>Raised with the user's input. The text changes only if the controller accepts it.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentTextChange { get; } = new();

    public NotifierProperty<string> Text { get; } = new("");
}

public class GuiControllerComponentInputField : GuiControllerComponentBase<ModelInputField>
{
    public GameEvent<GameEventSimpleArg<string>> IntentTextChange => Model.IntentTextChange;

    public NotifierProperty<string> Text => Model.Text;
}
