/*
 * Fills a window that this controller owns with one slot for each item whose look can be found; an
 * item without a look is left out. Open has to come first, because both ways of setting items go
 * through Fill, which throws while no dialog is open. Setting items again replaces the earlier
 * ones, and the dialog closes together with the controller.
 */
using Game.Client;

namespace ApplicationSystems;

/// <summary>A plain display of received items. The lobby uses <see cref="LogicControllerNotificationView"/> instead.</summary>
public class LogicControllerItemsPreview(GUIManager guiManager, IDefinitionHolder definitions, ManagerLocalization localization)
    : LogicControllerBase
{
    public const string GridView = "viewItemsGrid";

    readonly OwnedDialog<GuiControllerReceiveItemsPreview> _dialog = new();

    public void Open() => _dialog.Open(guiManager, GUIMap.ViewReceiveItems, ShowDialogOptions.DefaultDialogOption);

    public void Close() => _dialog.Close();

    public void SetItems(List<InventoryItem> items) => Fill(items);

    public void SetItemsAnimate(List<InventoryItem> items, AnimateArgs args) => Fill(items).ShowAnimation(args);

    protected override void CustomUninit() => Close();

    GuiControllerSlotItems Fill(List<InventoryItem> items)
    {
        var dialog = _dialog.Current ?? throw new InvalidOperationException("The dialog is not open.");
        dialog.ItemsClear();
        // GridView has to match the name under which the screen's template lists the slot row, so
        // change both together.
        var slots = dialog.ItemAddOrUpdate<GuiControllerSlotItems>(GridView, GridView);
        foreach (var item in items)
            if (ItemLook.Find(item, definitions, localization) is { } look)
                slots.AddSlot(item.itemId).Show(look);
        return slots;
    }
}
