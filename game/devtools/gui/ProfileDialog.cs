using Engine;
using EngineCore.GuiSystem;
using EngineCore.NotifierTypes;
using Game.Core;

namespace Game.DevTools;

/// <summary>Everything that can be entered. Its switch and its slider need a view of its own.</summary>
static class ProfileDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Profile");

    public static void Register(Library library) => library.AddScreen<GuiViewProfile>(View, (screen, view) =>
    {
        view.Content = screen.AddPart("Content");
        var window = view.Content.Object.AddWindow("Profile", 640, "close");
        window.AddTextField("Your name", 16).Edits("name");
        window.AddDropdown("Europe", "North America", "South America", "Asia").Edits("region");
        var vibration = window.AddRow();
        vibration.AddText("Vibration").Growing();
        view.Vibration = vibration.AddToggle();
        var music = window.AddRow(spacing: HouseStyle.Wide);
        music.AddText("Music");
        view.Music = music.AddSlider();
        window.AddText(TextStyle.Small).Shows("summary");
    });
}

sealed class GuiModelProfile : GuiModelShooterBase
{
    public NotifierProperty<bool> Vibration { get; } = new(true);

    public NotifierProperty<float> Music { get; } = new(0.6f);

    public ModelsComponentContainer Content { get; } = new();
}

sealed class GuiViewProfile : GuiViewShooterBase<GuiModelProfile>
{
    public GuiViewElem Content { get; set; } = null!;

    public Toggle Vibration { get; set; } = null!;

    public ScrollBar Music { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        AddInnerView(Content, ViewModel.Content);
        Vibration.SetSilently(ViewModel.Vibration.Value);
        Music.Value = ViewModel.Music.Value;
        Vibration.Changed += HandleVibration;
        Music.Changed += HandleMusic;
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        Vibration.Changed -= HandleVibration;
        Music.Changed -= HandleMusic;
    }

    void HandleVibration(bool isOn) => ViewModel.Vibration.Value = isOn;

    void HandleMusic(float volume) => ViewModel.Music.Value = volume;
}

sealed class GuiControllerProfile : GuiControllerShooterBase<GuiModelProfile>
{
    GuiControllerComponentInputField _name = null!;
    GuiControllerComponentInputField _region = null!;
    GuiControllerComponentText _summary = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        var content = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel.Content);
        _name = content.AddField("name", text => text.TrimStart());
        _region = content.AddField("region");
        _summary = content.AddText("summary");
        content.AddClick("close", Close);
        SubscribeAggregator.ListenEvent(_name.Text, (_, _) => Sum());
        SubscribeAggregator.ListenEvent(_region.Text, (_, _) => Sum());
        SubscribeAggregator.ListenEvent(ViewModel.Vibration, (_, _) => Sum());
        SubscribeAggregator.ListenEvent(ViewModel.Music, (_, _) => Sum(), invokeAfterSubscribe: true);
    }

    void Sum() => _summary.Text = $"{(_name.Text.Value.Length > 0 ? _name.Text.Value : "Somebody")} from {_region.Text.Value}, music {ViewModel.Music.Value:P0}, vibration {(ViewModel.Vibration.Value ? "on" : "off")}";
}
