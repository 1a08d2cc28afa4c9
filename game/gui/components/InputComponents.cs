using Core.EventSystem;
using Engine;
using EngineCore.NotifierTypes;
using Game.Core;

namespace EngineCore.GuiSystem;

public class ModelInputField : ModelComponentBase
{
    /// <summary>What the user has entered. The text follows only if the controller accepts it.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentTextChange { get; } = new();

    public NotifierProperty<string> Text { get; } = new("");
}

public class GuiControllerComponentInputField : GuiControllerComponentBase<ModelInputField>
{
    public GameEvent<GameEventSimpleArg<string>> IntentTextChange => Model.IntentTextChange;

    public NotifierProperty<string> Text => Model.Text;
}

/// <summary>A field that begins with the text of the model or, if that is empty, gives the model its own.</summary>
public class GuiViewComponentRichTextInputField : GuiViewComponentBase<ModelInputField>
{
    readonly GameEventSimpleArg<string> _args = new("");
    string? _templateText;

    public TextField InputField { get; set; } = null!;

    protected override void CustomInit()
    {
        // What one user typed is not for the next screen that the view serves.
        _templateText ??= InputField.Text;
        if (Model.Text.Value.Length == 0)
            Model.Text.Value = _templateText;
        Follow(Model.Text, InputField.SetSilently);
        InputField.Changed += HandleChange;
    }

    protected override void CustomUninit() => InputField.Changed -= HandleChange;

    void HandleChange(string text)
    {
        _args.value = text;
        Model.IntentTextChange.Dispatch(this, _args);
    }
}

/// <inheritdoc cref="GuiViewComponentRichTextInputField"/>
public class GuiViewComponentRichTextDropdown : GuiViewComponentBase<ModelInputField>
{
    readonly GameEventSimpleArg<string> _args = new("");
    int? _templateIndex;

    public Dropdown Dropdown { get; set; } = null!;

    protected override void CustomInit()
    {
        _templateIndex ??= Dropdown.Index;
        Dropdown.SetSilently(_templateIndex.Value);
        if (Model.Text.Value.Length == 0)
            Model.Text.Value = Dropdown.Text;
        Follow(Model.Text, Choose);
        Dropdown.Changed += HandleChange;
    }

    protected override void CustomUninit() => Dropdown.Changed -= HandleChange;

    /// <summary>A text that is no option leaves nothing chosen.</summary>
    void Choose(string text) => Dropdown.SetSilently(Array.IndexOf([.. Dropdown.Options], text));

    void HandleChange(int index)
    {
        _args.value = Dropdown.Text;
        Model.IntentTextChange.Dispatch(this, _args);
    }
}
