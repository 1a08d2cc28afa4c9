/*
 * Hands one library to the Register method of each shop view and template group in turn, so one
 * call registers every template listed here.
 */
namespace Game.Client;

public static class ShopTemplates
{
    public static void Register(Library library)
    {
        GuiViewShopNew.Register(library);
        ShopTileTemplates.Register(library);
        ItemTemplates.Register(library);
        PreviewWindowTemplates.Register(library);
        NotificationTemplates.Register(library);
        ChestOpening.Register(library);
        GuiViewPurchaseOfferInventory.Register(library);
        GuiViewShopToast.Register(library);
        RewardTileTemplates.Register(library);
    }
}
