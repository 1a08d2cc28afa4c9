/*
 * Registers and builds the view side of an imaged tab. Build ties each element to a key of
 * GUIControllerImagedTabs, so the keys there and here have to stay the same.
 */
using Keys = EngineCore.GuiSystem.GUIControllerImagedTabs.Keys;

namespace EngineCore.GuiSystem;

/// <summary>The tab of a <see cref="GUIControllerImagedTabs"/>: its picture above its name.</summary>
static class ImagedTabTemplate
{
    public const string Stacked = "GUI/Lobby/ImagedTab";

    public static void Register(Library library) => library.AddElement<GUIViewTab>(Stacked, 150, HouseStyle.Control, Build);

    static void Build(SceneObject tab)
    {
        tab.BecomeTab();
        tab.AddPicture(64, 38).At(Alignment.UpperCenter, 0, 6).Shows(Keys.Image);
        var name = tab.AddText(TextStyle.Heading).Shows(Keys.Name).Filling();
        name.Size = 19;
        name.Alignment = Alignment.MiddleCenter;
        // The picture starts 6 from the top and is 38 high, so it ends at 44; the inset of 44
        // keeps the name below it.
        name.Rectangle.Stretch(6, 8, 6, 44);
        tab.AddDot(out var count).SeenIf(Keys.Notification);
        count.Shows(Keys.NotificationCount);
    }
}
