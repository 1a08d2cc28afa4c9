/*
 * Builds the matchmaking window and ties it to its model. Build stores the button and both labels
 * in the view's fields, and CustomInit relies on them, so Build has to assign all three. After
 * that the labels follow the model's texts, and a click on the button raises the model's cancel
 * event.
 */
using App.Network.TCP;
using Client.Views;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewMatchMakingDialog : GuiViewShooterBase<GuiModelMatchMakingDialog>
{
    Button _buttonCancel = null!;
    Label _searchStatus = null!;
    Label _searchTime = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewMatchMakingDialog>(GUIMap.ViewMatchMakerDialog, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(_buttonCancel, ViewModel.ViewCancelClick);
        SubscribeAggregator.Follow(ViewModel.Status, status => _searchStatus.Text = status);
        SubscribeAggregator.Follow(ViewModel.Timer, time => _searchTime.Text = time);
    }

    static void Build(SceneObject screen, GuiViewMatchMakingDialog view)
    {
        var window = screen.AddWindow("key_matchMakerDialog_title", 620);
        var radar = window.AddChild("Radar").Sized(0, 116);
        // Glow, spinner and icon share one centre and shrink from 230 to 136 to 60, so each lies
        // within the one before it.
        radar.AddIcon("lobby/glow", 230, HouseStyle.Accent.Fade(0.16f)).At(Alignment.MiddleCenter);
        radar.AddSpinner(136).At(Alignment.MiddleCenter);
        radar.AddIcon("hud/aim", 60).At(Alignment.MiddleCenter);
        // The timer is added to the column ahead of the status.
        var lines = window.AddColumn(HouseStyle.Tight);
        view._searchTime = lines.AddText(TextStyle.Title).Wrapping();
        view._searchTime.Alignment = Alignment.MiddleCenter;
        view._searchStatus = lines.AddText().Colored(HouseStyle.Quiet).Wrapping();
        view._searchStatus.Alignment = Alignment.MiddleCenter;
        // The status can contain text from the master, in which tags must not take effect.
        view._searchStatus.Markup = Markup.None;
        view._buttonCancel = window.AddButton("key_matchMakerDialog_cancel", ButtonKind.Quiet);
    }
}
