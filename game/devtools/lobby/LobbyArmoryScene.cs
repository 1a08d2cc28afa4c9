/*
 * Walks a player through the hub and the armory on a staged lobby. BuildSteps grants the items and
 * starts the hub at once, and only then lists the steps, whose lambdas run later in the listed
 * order. Each step relies on the screen that the one before it left open, so moving or removing
 * one can break those after it. The checks read visible texts, the player's preset or the place of
 * a picture in the GUI.
 */
using Game.Client;

namespace Game.DevTools;

/// <summary>The hub and the armory: comparing, upgrading and equipping a gun, its perks, a skin and a grenade.</summary>
[SceneGroup(SceneGroup.Lobby)]
sealed class LobbyArmoryScene : StagedLobbyScene
{
    const string Bison = "Def_Weapon_AK47";

    protected override void BuildSteps()
    {
        Stage.Grant(Bison);
        var prices = Stage.Definitions.GetGameMeta().upgradesPrice;
        // One shard short of the second upgrade. With prices of 10 and 20 shards, left is 19 and
        // 29 are granted: the first upgrade takes 10, and the second is tapped at 19/20 and must
        // leave the gun at level 2.
        var left = prices[1].shards - 1;
        Stage.Grant("Shard_AK47", prices[0].shards + left);
        Stage.Grant("defSkin8");
        Stage.Grant("Def_Weapon_Grenade_Rare", 4);
        StartHub();
        var preset = Stage.PlayerState.presets[0];
        var nextLevel = $"{Stage.Translate("key_level_short")} 2";

        TapPicture("Open the first slot", "items/Def_Weapon_Separator");
        Check("Its gun is selected", () => IsSeen("key_weapon_separator") && !IsSeen("key_armory_buttonEquip"));
        TapPicture("Select a gun that is not owned", "items/Def_Weapon_Nightmare");
        Check("It says where to find it", () => IsSeen("key_item_location_chest"));
        TapPicture("Compare an owned one", "items/" + Bison);
        Tap("key_upgrade");
        Check("It has the next level", () => IsSeen(nextLevel));
        Tap("key_upgrade");
        Check("The shards have run out", () => IsSeen(nextLevel) && IsSeen($"{left}/{prices[1].shards}"));
        TapPicture("Open a perk", "perks/zoom");
        Check("It is described", () => IsSeen("key_perk_zoom"));
        // The perk window is still open, so this tap is spent on closing it and the filter stays
        // as it was. The next tap on a filter does change the list.
        Tap("key_armory_filterSniper");
        Check("What lies behind the window only closes it", () => !IsSeen("key_perk_zoom") && IsSeen("key_weapon_bison"));
        Tap("key_armory_filterAutomatic");
        Check("The list has changed", () => IsSeen("key_weapon_separator"));
        TapPicture("Select the gun again", "items/" + Bison);
        Tap("key_armory_buttonEquip");
        Check("The hub is back with the gun", () => preset.slots[0].content.Value == Bison && !IsSeen("key_lobby_armory"));

        TapPicture("Open the skins", "items/defSkin1");
        TapPicture("Select another one", "items/defSkin8");
        Tap("key_armory_buttonEquip");
        Check("The soldier wears it", () => preset.GetSkin() == "defSkin8");

        TapPicture("Open the empty slot", "lobby/slotGrenade");
        TapPicture("Select the heavy grenade", "items/Def_Weapon_Grenade_Rare");
        Tap("key_armory_buttonEquip");
        Check("Both grenades are carried", () => preset.GetWeapons().Count == 4);

        Step("Light up the first three slots", () => SelectSlots(true), 0.4f);
        Check(
            "They stand before the fader",
            () => Stage.Gui.FindPicture("items/defSkin8")!.Object.GetAbove<GuiViewContextSelections>() is not null
        );
        Step("Put them back", () => SelectSlots(false), 0.4f);
        Check(
            "They are on their screen again",
            () => Stage.Gui.FindPicture("items/defSkin8")!.Object.GetAbove<GuiViewContextSelections>() is null
        );
    }

    /// <summary>
    /// Sends one request for each slot, addressed by the slot's name joined to the select suffix. A
    /// selected slot has a GuiViewContextSelections above it and loses it when put back, which is
    /// what the checks look for.
    /// </summary>
    void SelectSlots(bool isSelected)
    {
        foreach (var slot in (string[])[UiConst.MainSlotFirst, UiConst.MainSlotSecond, UiConst.MainSlotThird])
            Stage.Gui.GuiManager.BroadcastRequest(new ComponentRequestSelectObject($"{slot}_{UiConst.ComponentSelect}", isSelected));
    }
}
