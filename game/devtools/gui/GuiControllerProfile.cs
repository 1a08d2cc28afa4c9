/*
 * Keeps a one-line summary in step with the profile window. Name and region are components of an
 * inner controller over the model's Content, while vibration and music are properties of the model
 * itself. A change to any of the four leads to Sum.
 */
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

sealed class GuiControllerProfile : GuiControllerShooterBase<GuiModelProfile>
{
    GuiControllerComponentInputField _name = null!;
    GuiControllerComponentInputField _region = null!;
    GuiControllerComponentText _summary = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        var content = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel.Content);
        // Leading spaces are cut, so a name of spaces alone comes out empty and Sum writes
        // "Somebody".
        _name = content.AddField("name", text => text.TrimStart());
        _region = content.AddField("region");
        _summary = content.AddText("summary");
        content.AddClick("close", Close);
        SubscribeAggregator.ListenEvent(_name.Text, (_, _) => Sum());
        SubscribeAggregator.ListenEvent(_region.Text, (_, _) => Sum());
        SubscribeAggregator.ListenEvent(ViewModel.Vibration, (_, _) => Sum());
        // Only the last subscription asks for an immediate call, so the first summary is written
        // once, when all the fields exist.
        SubscribeAggregator.ListenEvent(ViewModel.Music, (_, _) => Sum(), invokeAfterSubscribe: true);
    }

    void Sum() =>
        _summary.Text =
            $"{(_name.Text.Value.Length > 0 ? _name.Text.Value : "Somebody")} from {_region.Text.Value}, music {ViewModel.Music.Value:P0}, vibration {(ViewModel.Vibration.Value ? "on" : "off")}";
}
