using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewPlayerInfoBar : GuiViewShooterBase<GuiModelPlayerInfoBar>
{
    Button _buttonMenu = null!;
    Label _textNickName = null!;

    public static GuiViewPlayerInfoBar AddTo(SceneObject row)
    {
        var plate = row.AddChild("PlayerInfo");
        GuiViewTopPanel.MakePlate(plate).CatchesPointer = true;
        var view = plate.Add<GuiViewPlayerInfoBar>();
        plate.AddIcon("lobby/profile", 36);
        view._textNickName = plate.AddNickname(250, TextStyle.Heading);
        view._textNickName.Size = 28;
        plate.AddIcon("lobby/edit", 22, HouseStyle.Quiet);
        view._buttonMenu = plate.BecomeButton();
        return view;
    }

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.NickName, name => _textNickName.Text = name);
        SubscribeAggregator.Raise(_buttonMenu, ViewModel.ViewOnMenuClick);
    }
}
