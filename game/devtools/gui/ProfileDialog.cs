/*
 * Describes the profile window and the model behind it. Register stores a builder under View that
 * hands the content part, the switch and the slider to the typed view, and ties the other inputs
 * and the summary to components by name. Those names must match the ones GuiControllerProfile
 * adds.
 */
using Engine;
using EngineCore.GuiSystem;
using EngineCore.NotifierTypes;
using Game.Core;

namespace Game.DevTools;

/// <summary>Everything that can be entered. Its switch and its slider need a view of its own.</summary>
static class ProfileDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Profile");

    public static void Register(Library library) =>
        library.AddScreen<GuiViewProfile>(
            View,
            (screen, view) =>
            {
                // A part of its own, because the view attaches it to the model's Content, where
                // the named components live.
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
            }
        );
}

sealed class GuiModelProfile : GuiModelShooterBase
{
    /// <summary>
    /// The starting values are what the controls show on opening, since the view copies them from
    /// here.
    /// </summary>
    public NotifierProperty<bool> Vibration { get; } = new(true);

    public NotifierProperty<float> Music { get; } = new(0.6f);

    public ModelsComponentContainer Content { get; } = new();
}
