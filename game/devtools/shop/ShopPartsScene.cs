/*
 * Walks through the shop's windows, pressing the keys that their test controllers watch and
 * checking which texts appear. Steps that need a window controller go through Show, which keeps
 * the current one in _shown and ends it before it starts another. The toast and the compact
 * preview are dialogs made straight by the GUI manager, so Show does not track them.
 */
using Game.Client;

namespace Game.DevTools;

/// <summary>The shop's screens that normal play does not reach. The keypad switches between sets of items.</summary>
[SceneGroup(SceneGroup.Lobby)]
sealed class ShopPartsScene : StagedLobbyScene
{
    /// <summary>
    /// The controller that Show started last, or null before the first call.
    /// </summary>
    ILogicController? _shown;

    public override bool NeedsWholeWindow => false;

    protected override void BuildSteps()
    {
        var gui = Stage.Gui;
        Stage.Definitions.TryGetDataTypedComponent<ItemList>("Shop_Advert", out var reward);
        var coin = Stage.Definitions.FindLook(DefinitionConst.soft)!.uiSprite!.Value;

        Step("Every item (F5, F6)", () => OpenShop(Stage.Start<LcShopPreviewFull>()));
        // The expected text comes from the definition: a count of 50 would give "x50", so the
        // check follows a change in the data.
        Check("The advert's tile is there", () => gui.IsSeen($"x{reward!.content[0].itemCount}"));
        Step("Item sets (keypad 0 to 4)", () => OpenShop(Stage.Start<LcShopDebugCalculator>()));
        Press(Key.Keypad4);
        Check("Two tiles are left", () => IsSeen("key_shop_daily_gift") && !IsSeen("key_shop_tab_boxes"));
        Press(Key.Keypad0);
        Check("No group is left", () => !IsSeen("key_shop_tab_daily"));
        Step("Received items (F5 to F8)", () => Show<LogicControllerTestItemsPreview>());
        Press(Key.F5);
        Press(Key.F7);
        // Items begins with the coins and F7 shows one item at a time, so the weapon's text must
        // stay away until F6 lists the whole set.
        Check("The first item waits for a tap", () => IsSeen("key_item_coins") && !IsSeen("key_weapon_bison"));
        Press(Key.F6);
        Check("All are listed", () => IsSeen("key_weapon_bison"), 1);
        Step(
            "Plain received items",
            () =>
            {
                var preview = Show<LogicControllerItemsPreview>();
                preview.Open();
                preview.SetItemsAnimate(LogicControllerTestItemsPreview.Items, new(new SpeedProvider(1)));
            }
        );
        Check("All come in", () => IsSeen("key_weapon_bison"), 1);
        Step("The event's board (F5)", () => Show<LogicControllerTestEventRewardTile>().IsOpen = true);
        Check("It is open", () => IsSeen("key_shop_tiles"));
        Step(
            "A message",
            () =>
            {
                // This call also ends the board of the previous step before the toast appears.
                Show<LogicControllerEventTiles>();
                var toast = gui.GuiManager.CreateDialog<GuiControllerShopToast>(
                    GUIMap.ViewShopToast,
                    ShowDialogOptions.DefaultDialogOption
                );
                toast.SetTitle("Not enough");
                toast.SetDescription("You still need:");
                toast.SetContent([new(coin, "1"), new(coin, "2")]);
                toast.SetContent([new(coin, "120")]);
            }
        );
        // The second SetContent has to replace the first. The check can pass only if IsSeen
        // compares whole texts, since "120" contains "2".
        Check("It shows its last content", () => gui.IsSeen("120") && !gui.IsSeen("2"));
        Step("Dismiss it", () => gui.Tap("✕"));
        Check("It is gone", () => !gui.IsSeen("120"));
        Step(
            "The compact preview",
            () =>
            {
                var preview = gui.GuiManager.CreateDialog<GuiControllerShopPurchasePreview>(
                    GuiControllerShopPurchasePreview.View,
                    ShowDialogOptions.DefaultDialogOption
                );
                preview.SetItem("Supply chest", Stage.Definitions.FindLook(DefinitionConst.boxTier1)!.uiSprite!.Value);
                preview.SetPrice("333", coin);
                preview.IntentClose.AddSubscription((_, _) => preview.Close());
            }
        );
        Check("It names its price", () => gui.IsSeen("333"));
    }

    /// <summary>
    /// The calculator is set in the callback because the test shop passes it on during its own
    /// initialisation. Opening comes last, as it needs the shop created there.
    /// </summary>
    void OpenShop(IShopItemsCalculator calculator) => Show<LogicControllerTestShop>(shop => shop.Calculator = calculator).IsOpen = true;

    T Show<T>(Action<T>? setUp = null)
        where T : class, ILogicController
    {
        if (_shown is not null)
            Stage.End(_shown);
        var controller = Stage.Start(setUp);
        _shown = controller;
        return controller;
    }

    void Press(Key key) => KeyStep($"Press {key}", key, 0.3f);
}
