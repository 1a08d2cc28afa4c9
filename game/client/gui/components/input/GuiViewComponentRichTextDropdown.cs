/*
 * Connects a dropdown to a text model in both directions. Model text selects the matching option
 * silently, while a user's choice goes out only as an intent, which leaves the model's text as it
 * was.
 */
namespace EngineCore.GuiSystem;

/// <inheritdoc cref="GuiViewComponentRichTextInputField"/>
public class GuiViewComponentRichTextDropdown : GuiViewComponentBase<ModelInputField>
{
    readonly GameEventSimpleArg<string> _args = new("");
    int? _templateIndex;

    public Dropdown Dropdown { get; set; } = null!;

    protected override void CustomInit()
    {
        // Remembered at the first binding only, so later bindings start from the template's option
        // and not the last user's choice.
        _templateIndex ??= Dropdown.Index;
        Dropdown.SetSilently(_templateIndex.Value);
        // Reads the option just restored, so the index must be set first.
        if (Model.Text.Value.Length == 0)
            Model.Text.Value = Dropdown.Text;
        Subscriber.Follow(Model.Text, Choose);
        Dropdown.Changed += HandleChange;
    }

    protected override void CustomUninit() => Dropdown.Changed -= HandleChange;

    /// <summary>Selects the option with this text, or none if there is no such option.</summary>
    void Choose(string text) => Dropdown.SetSilently(Array.IndexOf([.. Dropdown.Options], text));

    void HandleChange(int index)
    {
        _args.value = Dropdown.Text;
        Model.IntentTextChange.Dispatch(this, _args);
    }
}
