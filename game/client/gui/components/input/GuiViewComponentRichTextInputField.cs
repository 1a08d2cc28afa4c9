namespace EngineCore.GuiSystem;

/// <summary>A text field for the model's text. If that is empty, the model takes the text of the template.</summary>
public class GuiViewComponentRichTextInputField : GuiViewComponentBase<ModelInputField>
{
    readonly GameEventSimpleArg<string> _args = new("");
    string? _templateText;

    public TextField InputField { get; set; } = null!;

    protected override void CustomInit()
    {
        // A pooled view must not show the previous screen's input.
        _templateText ??= InputField.Text;
        if (Model.Text.Value.Length == 0)
            Model.Text.Value = _templateText;
        Subscriber.Follow(Model.Text, InputField.SetSilently);
        InputField.Changed += HandleChange;
    }

    protected override void CustomUninit() => InputField.Changed -= HandleChange;

    void HandleChange(string text)
    {
        _args.value = text;
        Model.IntentTextChange.Dispatch(this, _args);
    }
}
