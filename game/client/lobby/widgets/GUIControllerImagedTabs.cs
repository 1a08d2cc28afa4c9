/*
 * Builds tabs whose contents are components stored under fixed keys, which the tab's view must use
 * as well. AddImagedTab has to run for an id before SetTabName or SetTabImage, because these look
 * up the components it created and only change their values.
 */
namespace EngineCore.GuiSystem;

/// <summary>A strip of tabs that each have a name, a picture and a badge.</summary>
public class GUIControllerImagedTabs : GUIControllerTabsContainer
{
    public static class Keys
    {
        public const string Name = "name";
        public const string Image = "image";
        public const string NotificationCount = "notificationCount";
        public const string Notification = "notification";
    }

    public void AddImagedTab(string id, string translatedName = "", Sprite? image = null)
    {
        var components = AddTab<GuiControllerDefaultTab, GUIModelTab>(id).ComponentContainer;
        components.AddText(Keys.Name, translatedName);
        components.AddPicture(Keys.Image, image);
        components.AddText(Keys.NotificationCount);
        components.AddFlag(Keys.Notification);
    }

    public void SetTabName(string id, string translatedName) => Get<GuiControllerComponentText>(id, Keys.Name).Text = translatedName;

    public void SetTabImage(string id, Sprite? image) => Get<GuiControllerComponentImage>(id, Keys.Image).Img = image;

    public void ClearTabs() => RemoveAll();

    /// <summary>
    /// The cast holds for tabs made by AddImagedTab, which creates them as GuiControllerDefaultTab.
    /// T must match the component type registered under the key.
    /// </summary>
    T Get<T>(string id, string key)
        where T : class, IGuiControllerComponent => ((GuiControllerDefaultTab)GetTab(id)).ComponentContainer.GetComponent<T>(key)!;
}
