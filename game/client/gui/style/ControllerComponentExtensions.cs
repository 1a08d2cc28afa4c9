using Engine;

namespace EngineCore.GuiSystem;

/// <summary>
/// Registers, in one line each, what the pieces of a template ask for:
/// <code>
/// text.Shows                    AddText         picture.Shows          AddPicture
/// text.ShowsTimeUntil           AddMoment       tabs.Shows             AddTabs
/// text.Counts, bar.FillsAlong   AddCount        bar.FilledBy           AddNumber
/// SeenIf, SeenUnless, UsableIf  AddFlag         button.Raises          AddClick
/// field.Edits                   AddField        GrowsOn                AddAnimation
/// AddPrice, AddPriceButton      AddPrice        AddList, Lists         AddList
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

        /// <summary>A number that counts, or a bar that fills, to each new value. <c>CountTo</c> gives it one.</summary>
        public GuiControllerVector2Component AddCount(string key) => components.RegisterComponent(key, new GuiControllerVector2Component());

        /// <summary>In UTC. The screen shows how long it is until then.</summary>
        public GuiControllerDateComponent AddMoment(string key, DateTime moment = default)
        {
            var component = components.RegisterComponent(key, new GuiControllerDateComponent());
            component.Value = moment;
            return component;
        }

        /// <summary>A text field or a drop-down. What the user enters becomes its text: as it is, or as the function makes it.</summary>
        public GuiControllerComponentInputField AddField(string key, Func<string, string>? correct = null)
        {
            var component = components.RegisterComponent(key, new GuiControllerComponentInputField());
            component.IntentTextChange.AddSubscription(
                (_, args) => component.Text.Value = correct is null ? args.value : correct(args.value)
            );
            return component;
        }

        /// <summary>A piece that moves when the controller asks it to.</summary>
        public GuiControllerComponentAnimation AddAnimation(string key) =>
            components.RegisterComponent(key, new GuiControllerComponentAnimation());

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
