using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewPlayerInfoBar : GuiViewShooterBase<GuiModelPlayerInfoBar>
{
    const float MinNameWidth = 60;
    const float MaxNameWidth = 250;

    Button _buttonMenu = null!;
    Label _textNickName = null!;

    public static GuiViewPlayerInfoBar AddTo(SceneObject row)
    {
        var plate = row.AddChild("PlayerInfo");
        GuiViewTopPanel.MakePlate(plate).CatchesPointer = true;
        var view = plate.Add<GuiViewPlayerInfoBar>();
        plate.AddIcon("lobby/profile", 36);
        view._textNickName = plate.AddNickname(MaxNameWidth, TextStyle.Heading);
        view._textNickName.Size = 28;
        plate.AddIcon("lobby/edit", 22, HouseStyle.Quiet);
        view._buttonMenu = plate.BecomeButton();
        return view;
    }

    /// <summary>Shrinks a long name if the panel's row is too narrow for it.</summary>
    /// <param name="free">The width that is left in the row, or below 0 what is missing.</param>
    public void FitName(float free) =>
        _textNickName.MaxWidth = Math.Clamp(_textNickName.Rectangle.Width + free, MinNameWidth, MaxNameWidth);

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.NickName, name => _textNickName.Text = name);
        SubscribeAggregator.Raise(_buttonMenu, ViewModel.ViewOnMenuClick);
    }
}
