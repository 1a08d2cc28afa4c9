/*
 * Serves the shop a list of items that a tester swaps at run time. A released keypad key calls
 * Show, which builds a new list and raises the player's shop event, and GetActualItems returns
 * that list until the next key. Before the first key the list is empty.
 */
using Core.EventSystem;
using EngineCore.Utils;
using Game.Client;

namespace Game.DevTools;

/// <summary>Stands in for the player's shop items with fixed sets that the keypad chooses.</summary>
public class LcShopDebugCalculator(IModelPlayerState player, World world) : LogicControllerKeys(world), IShopItemsCalculator
{
    const string Gift = "Shop_Gift_Hard";
    const string Discount = "Shop_BoxII_Discount";
    const string EliteForSoft = "Shop_BoxIII_ForSoft";
    const string VeteranForSoft = "Shop_BoxII_ForSoft";
    const string Elite = "Shop_Box_Tier_3";

    List<ModelShopItem> _items = [];

    /// <summary>
    /// The item ends three hours after the world's clock at the moment of the call.
    /// </summary>
    public static ModelShopItem CreateItem(string id, World world) =>
        new() { id = id, endTime = world.Clock.Utc.AddHours(3).ToUnixTimestamp() };

    public List<ModelShopItem> GetActualItems() => _items;

    protected override void CustomInit() =>
        Watch(
            (Key.Keypad1, () => Show(Gift, Discount, EliteForSoft, VeteranForSoft, "Shop_Box_Tier_2", Elite)),
            (Key.Keypad2, () => Show(Gift, Discount, EliteForSoft, VeteranForSoft, Elite)),
            (Key.Keypad3, () => Show(Gift, Discount, EliteForSoft, Elite)),
            (Key.Keypad4, () => Show(Gift, Discount)),
            (Key.Keypad0, () => Show())
        );

    /// <summary>
    /// The list is replaced before the event goes out, so a listener that asks for the items gets
    /// the new set. Keypad 0 passes no ids and so empties the shop.
    /// </summary>
    void Show(params List<string> ids)
    {
        _items = ids.ConvertAll(id => CreateItem(id, World));
        player.PlayerState.OnShopActualize.Dispatch(this, GameEventArgs.Empty);
    }
}
