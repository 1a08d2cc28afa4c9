using App.Network.TCP;
using Client.Views;
using NotEngineApplication.Network.UDP;

namespace Client;

public class GuiViewTopPanel : GuiViewShooterBase<GuiModelTopPanel>
{
    /// <summary>How much of a screen's top the panel takes.</summary>
    public const float Height = ControlHeight + 2 * Margin;

    public const float ControlHeight = 60;

    const float Margin = 20;
    const float Spacing = 12;

    Button _backButton = null!;
    Button _settingsButton = null!;
    GuiViewPlayerInfoBar _viewPlayerInfoBar = null!;
    GuiViewItemsBar _topBarItems = null!;
    Rectangle _rightRow = null!;

    /// <summary>A screen may append its own pieces after the nickname.</summary>
    public SceneObject LeftRow { get; private set; } = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewTopPanel>(GUIMap.ViewTopPanel, Build);

    /// <summary>Embeds the panel in a screen's template. That screen's view initialises it with <c>AddInnerView</c>.</summary>
    public static GuiViewTopPanel AddTo(SceneObject screen)
    {
        var panel = screen.AddChild("TopPanel");
        panel.Rectangle.Stretch();
        var view = panel.Add<GuiViewTopPanel>();
        Build(panel, view);
        return view;
    }

    /// <summary>Turns an object into one of the panel's plates, whose edge shows against a dark scene too.</summary>
    public static Image MakePlate(SceneObject place)
    {
        var face = place.BecomePlate(ControlHeight, HouseStyle.Panel, HouseStyle.Gap);
        face.Outline = new Outline(HouseStyle.Line, 1.5f);
        return face;
    }

    /// <summary>Embeds the panel of a page that the hub leads to: a title stands in place of the nickname, and there are no settings.</summary>
    public static GuiViewTopPanel AddToPage(SceneObject screen, string title)
    {
        var view = AddTo(screen);
        view._viewPlayerInfoBar.Object.Active = false;
        view._settingsButton.Object.Active = false;
        view.LeftRow.Get<RowLayout>()!.Spacing = HouseStyle.Wide;
        view.LeftRow.AddText(title, TextStyle.Title);
        return view;
    }

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(_backButton, ViewModel.ViewOnBackClick);
        SubscribeAggregator.Raise(_settingsButton, ViewModel.ViewOnSettingsClick);
        SubscribeAggregator.Follow(ViewModel.BackButtonToggle, isShown => _backButton.Object.Active = isShown);
        AddInnerView(_topBarItems, ViewModel.ResourceItems);
        AddInnerView(_viewPlayerInfoBar, ViewModel.PlayerInfoBar);
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FitName));
    }

    static void Build(SceneObject panel, GuiViewTopPanel view)
    {
        view.LeftRow = AddSide(panel, Alignment.UpperLeft);
        view._backButton = view.LeftRow.AddPictureButton("lobby/back", ControlHeight);
        view._backButton.Key = Key.Escape;
        view._viewPlayerInfoBar = GuiViewPlayerInfoBar.AddTo(view.LeftRow);
        var right = AddSide(panel, Alignment.UpperRight);
        view._rightRow = right.Rectangle;
        view._topBarItems = GuiViewItemsBar.AddTo(right);
        view._settingsButton = right.AddPictureButton("lobby/settings", ControlHeight);
    }

    static SceneObject AddSide(SceneObject panel, Alignment side)
    {
        var row = panel.AddRow(ControlHeight, Spacing).At(side, HouseStyle.Edge, Margin);
        row.Get<RowLayout>()!.FitsChildren = true;
        return row;
    }

    // Each frame, since the counters on the right grow and the window can be resized.
    void FitName() =>
        _viewPlayerInfoBar.FitName(this.Rectangle.Width - 2 * HouseStyle.Edge - Spacing - LeftRow.Rectangle.Width - _rightRow.Width);
}
