/*
 * Builds the window in which a server address is typed, and ties it to GuiModelOption. Build fills
 * the fields that CustomInit uses. Edits go through HandleEdit into the model, where the
 * controller reads them when the player connects.
 */
using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewOption : GuiViewShooterBase<GuiModelOption>
{
    TextField _inputField = null!;
    Button _buttonStandard = null!;
    Button _buttonCustom = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewOption>(GUIMap.ViewOption, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(_buttonStandard, ViewModel.ViewOnClickStandard);
        SubscribeAggregator.Raise(_buttonCustom, ViewModel.ViewOnClickCustom);
        // Filled before HandleEdit is attached, so that this first text is not written back as an
        // edit.
        _inputField.Text = ViewModel.InputFieldText.Value;
        _inputField.Changed += HandleEdit;
    }

    /// <summary>
    /// Changed is subscribed without SubscribeAggregator, so it has to be detached by hand.
    /// </summary>
    protected override void CustomUninit() => _inputField.Changed -= HandleEdit;

    static void Build(SceneObject screen, GuiViewOption view)
    {
        var window = screen.AddWindow("key_option_title", 720);
        view._inputField = window.AddTextField("key_option_address");
        var answers = window.AddAnswers();
        view._buttonStandard = answers.AddButton("key_option_standard", ButtonKind.Plain);
        view._buttonCustom = answers.AddButton("key_option_connect");
    }

    void HandleEdit(string text) => ViewModel.InputFieldText.Value = text;
}
