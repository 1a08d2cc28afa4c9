/*
 * Adds short methods to the container of controller components. Each creates a component,
 * registers it under the given key, gives it its first value or callback and returns it, so that
 * the caller can keep it and change it later. The price is put together from the picture and text
 * methods.
 */
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Registers the usual components in one line each.</summary>
public static class ControllerWords
{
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
            // The key "cost" takes up "costIcon" as well, so no other component should use that
            // one. Only the text component is returned; the picture is reached through its key.
            components.AddPicture(key + "Icon", icon);
            // N0 groups thousands by the current culture, so 12500 may read 12,500. The number
            // itself is not kept: a later price has to be written to the component as formatted
            // text.
            return components.AddText(key, $"{price:N0}");
        }

        /// <summary>Calls back at each click on whatever raises the key.</summary>
        public GuiControllerComponentClicked AddClick(string key, Action act)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentClicked());
            // Sender and arguments are dropped, so act has to know by itself what was clicked.
            component.OnClicked.AddSubscription((_, _) => act());
            return component;
        }
    }
}
