/*
 * Drives the lobby's screens by taps, and counts by reflection what the desk still holds. Take
 * passes each opening tap to the caller, who must run it before returning, because the tour then
 * checks that the newest screen has changed. CountHeld changes nothing on the desk, so it can be
 * called before and after a tour to compare the counts.
 */
using System.Reflection;
using Core.EventSystem;

namespace Tests.Lobby;

/// <summary>A trip from the hub through the armory and the dialogs, and a count of what it leaves behind.</summary>
public static class LobbyTour
{
    /// <param name="open">Receives each screen's name and the tap that opens it.</param>
    public static void Take(LobbyDesk desk, Action<string, Action> open)
    {
        Open("armory, guns", () => desk.TapPicture("items/Def_Weapon_Separator"));
        desk.TapPicture("items/Def_Weapon_Nightmare");
        Open("perks", () => desk.TapPicture("perks/zoom"));
        desk.Tap("✕");
        desk.Tap("key_armory_filterSniper");
        desk.TapPicture("lobby/back");
        Open("armory, skins", () => desk.TapPicture("items/defSkin1"));
        desk.TapPicture("items/defSkin10");
        desk.TapPicture("lobby/back");
        Open("armory, grenades", () => desk.TapPicture("lobby/slotGrenade"));
        desk.TapPicture("lobby/back");

        Open("nickname", () => desk.Tap(ModelPlayerState.DefaultNickName));
        desk.Tap("key_later");
        Open("settings", () => desk.TapPicture("lobby/settings"));
        Open("languages", () => desk.Tap("key_settings_lang"));
        // Taps the language that is not in use, as "Settings" is seen only in English.
        Open("language question", () => desk.Tap(desk.IsSeen("Settings") ? "Русский" : "English"));
        desk.Tap("key_no");
        desk.Tap("✕");
        Open("layout editor", () => desk.Tap("key_contol_settings_control"));
        desk.Tap("key_complete");

        void Open(string name, Action tap)
        {
            var history = desk.Stage.Gui.GuiManager.History;
            var newest = history.Last();
            open(name, tap);
            // Compares the newest entries and not their number, so a screen that takes another's
            // place counts as opened too.
            Assert.False(newest == history.Last(), $"{name} did not open");
        }
    }

    /// <summary>Counts what can be reached from the desk through fields, and so could never be collected.</summary>
    public static (int Textures, int Objects, int Subscriptions, int Controllers) CountHeld(LobbyDesk desk)
    {
        // Comparing by reference keeps equal but separate objects apart, and ends cycles at the
        // first repeat.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        Stack<object?> next = new([desk]);
        while (next.TryPop(out var item))
        {
            // The library is shared with other tests.
            if (
                item is null or string or MemberInfo or Library or System.Reflection.Pointer
                || item.GetType().IsPrimitive
                || !seen.Add(item)
            )
                continue;
            foreach (var held in GetHeld(item))
                next.Push(held);
        }
        // Destroyed scene objects are left out even if something still refers to them. Closed
        // forms of a generic delegate share one type name, so comparing names finds handlers of
        // every message type.
        return (
            seen.Count(item => item is RenderTexture),
            seen.Count(item => item is SceneObject { } held && held.Exists()),
            seen.Count(item => item is Delegate && item.GetType().Name == typeof(MessageHandler<>).Name),
            seen.Count(item => item is ILogicController)
        );
    }

    static IEnumerable<object?> GetHeld(object item)
    {
        // Reflection doesn't return a base class's private fields for a derived type, so each
        // level of the hierarchy is asked for its own.
        const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        if (item is Array array)
        {
            var element = array.GetType().GetElementType()!;
            // Elements such as bytes are skipped, but a generic struct such as a KeyValuePair may
            // hold references.
            if (!element.IsValueType || element.IsGenericType)
                foreach (var held in array)
                    yield return held;
            yield break;
        }
        for (var type = item.GetType(); type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                yield return field.GetValue(item);
    }
}
