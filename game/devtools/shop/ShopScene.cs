/*
 * Gives the player currency, tickets and goods on sale, starts the hub with its popups, and taps
 * its way from two offers through the shop to an opened box. Each tap relies on the screen that
 * the one before it left, so both offers must be dismissed before the shop is entered.
 */
namespace Game.DevTools;

/// <summary>The hub with offers, the shop and the opening of a box.</summary>
[SceneGroup(SceneGroup.Lobby)]
sealed class ShopScene : StagedLobbyScene
{
    protected override void BuildSteps()
    {
        Stage.Grant(DefinitionConst.hard, 400);
        Stage.Grant(DefinitionConst.ticket_box_tier_1, 2);
        Stage.PutOnSale(
            "Shop_Gift_Hard",
            "Shop_BoxII_Discount",
            "Shop_Daily_Thunder",
            "Shop_Daily_Shards",
            "Offer_Comeback",
            "Offer_Supplies"
        );
        StartHub();
        Stage.Start<LogicControllerPopups>();

        Check("An offer announces itself", () => IsSeen("key_weapon_bison"), 1);
        Tap("✕");
        Check("So does the next", () => IsSeen("key_item_ticket_1"), 1);
        Tap("✕");
        Tap("key_lobby_shop");
        Tap("key_shop_tab_boxes");
        Tap("key_open");
        Check("The chest opens", () => IsSeen("key_take"), 6);
        Tap("key_take");
        // Expects exactly 1, so the player must not have opened a box before this scene.
        Check("Its content is granted", () => Stage.PlayerState.statistic.openBoxCount == 1, 1);
    }
}
