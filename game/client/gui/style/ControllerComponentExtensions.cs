namespace EngineCore.GuiSystem;

/// <summary>
/// Registers, in one line each, what the pieces of a template ask for:
/// <code>
/// text.Shows                    AddText         picture.Shows          AddPicture
/// tabs.Shows                    AddTabs
/// text.Counts, bar.FillsAlong   AddCount        bar.FilledBy           AddNumber
/// SeenIf, SeenUnless, UsableIf  AddFlag         button.Raises          AddClick
/// field.Edits                   AddField        GrowsOn                AddAnimation
/// AddPrice                      AddPrice        AddList, Lists         AddList
/// PunchedOn, SoundsOn           AddEvent        ColoredBy              AddColor
/// </code>
/// </summary>
public static class ControllerComponentExtensions
{
    extension(GUIControllerTabsContainer tabs)
    {
        /// <summary>A tab that shows its title.</summary>
        public GuiControllerDefaultTab AddTab(string id, string title)
        {
            var tab = tabs.AddTab<GuiControllerDefaultTab, GUIModelTab>(id);
            tab.ComponentContainer.AddText("name", title);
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

        /// <summary>Adds an animated counter or bar. Set its value with <c>CountTo</c>.</summary>
        public GuiControllerVector2Component AddCount(string key) => components.RegisterComponent(key, new GuiControllerVector2Component());

        /// <summary>Adds a UTC moment that the screen counts down to.</summary>
        public GuiControllerDateComponent AddMoment(string key, DateTime moment = default)
        {
            var component = components.RegisterComponent(key, new GuiControllerDateComponent());
            component.Value = moment;
            return component;
        }

        /// <summary>Adds a text field or drop-down. The user's input becomes its text, after the optional correction.</summary>
        public GuiControllerComponentInputField AddField(string key, Func<string, string>? correct = null)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentInputField());
            component.IntentTextChange.AddSubscription(
                (_, args) => component.Text.Value = correct is null ? args.value : correct(args.value)
            );
            return component;
        }

        /// <summary>Adds an animation that the controller can trigger.</summary>
        public GuiControllerComponentAnimation AddAnimation(string key) =>
            components.RegisterComponent(key, new GuiControllerComponentAnimation());

        /// <summary>Something that happens on the screen when the controller asks for it: a punch, a sound.</summary>
        public GuiControllerComponentCustomEvent AddEvent(string key) =>
            components.RegisterComponent(key, new GuiControllerComponentCustomEvent());

        public GuiControllerColorComponent AddColor(string key) => components.RegisterComponent(key, new GuiControllerColorComponent());

        public GuiControllerComponentImage AddPicture(string key, Sprite? picture = null)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentImage());
            component.Img = picture;
            return component;
        }

        /// <summary>Adds a price, and its currency icon under the key with the suffix "Icon".</summary>
        public GuiControllerComponentText AddPrice(string key, Sprite? icon, int price = 0)
        {
            components.AddPicture(key + "Icon", icon);
            return components.AddText(key, $"{price:N0}");
        }

        /// <summary>Adds a click handler for the buttons that raise this key.</summary>
        public GuiControllerComponentClicked AddClick(string key, Action act)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentClicked());
            component.OnClicked.AddSubscription((_, _) => act());
            return component;
        }

        /// <summary>Adds a keyed list whose element controllers the screen creates.</summary>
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
