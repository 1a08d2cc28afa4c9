using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Registers the usual components in one line each.</summary>
public static class ControllerWords
{
    extension(GUIControllerTabsContainer tabs)
    {
        /// <summary>A tab that shows its title.</summary>
        public GuiControllerDefaultTab AddTab(string id, string title)
        {
            var tab = tabs.AddTab<GuiControllerDefaultTab, GUIModelTab>(id);
            tab.ComponentContainer.AddText("title", title);
            return tab;
        }
    }

    extension(GuiControllersComponentContainer components)
    {
        public GuiControllerComponentText AddText(string key, string? text = null)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentText());
            component.Text = text;
            return component;
        }

        public GuiControllerComponentBool AddFlag(string key, bool value = false)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentBool());
            component.Value = value;
            return component;
        }

        public GuiControllerFloatComponent AddNumber(string key, float value = 0)
        {
            var component = components.RegisterComponent(key, new GuiControllerFloatComponent());
            component.Value = value;
            return component;
        }

        public GuiControllerComponentImage AddPicture(string key, Sprite? picture = null)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentImage());
            component.Img = picture;
            return component;
        }

        /// <summary>A number, and under the key with "Icon" behind it the picture of what it counts.</summary>
        public GuiControllerComponentText AddPrice(string key, Sprite? icon, int price = 0)
        {
            components.AddPicture(key + "Icon", icon);
            return components.AddText(key, $"{price:N0}");
        }

        /// <summary>Calls back at each click on whatever raises the key.</summary>
        public GuiControllerComponentClicked AddClick(string key, Action act)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentClicked());
            component.OnClicked.AddSubscription((_, _) => act());
            return component;
        }

        /// <summary>Elements by key, whose controllers the screen makes.</summary>
        public GuiControllerComponentDictionaryElems AddList(string key, IFactoryControllers screen) =>
            components.RegisterComponent(key, new GuiControllerComponentDictionaryElems(screen));

        /// <summary>Calls back with the id of a tab that is clicked and not selected yet. It is up to the screen to select it.</summary>
        public GUIControllerTabsContainer AddTabs(string key, IFactoryControllers screen, Action<string> choose)
        {
            var tabs = components.RegisterComponent(key, new GuiControllerComponentTabs(screen)).Tabs;
            tabs.OnTabClick.AddSubscription((_, args) => choose(args.Model.ID.Value));
            return tabs;
        }
    }
}
