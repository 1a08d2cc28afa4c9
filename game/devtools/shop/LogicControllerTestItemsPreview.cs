namespace Game.DevTools;

/// <summary>The received-items window without the lobby. F5 opens it, F6 lists items, F7 shows them one by one and F8 closes it.</summary>
public class LogicControllerTestItemsPreview(IManagerLogicController manager, World world) : LogicControllerKeys(world)
{
    public static List<InventoryItem> Items =>
        [new(DefinitionConst.soft, 29), new("Shard_Hawk", 9), new("Shard_Separator", 9), new("defSkin6", 1), new("Def_Weapon_AK47", 1)];

    protected override void CustomInit()
    {
        var view = ControllerAggregator.StartInnerController<LogicControllerNotificationView>(manager);
        Watch(
            (Key.F5, () => view.Open()),
            (Key.F6, () => view.SetPreviewItemList(Items)),
            (Key.F7, () => ProcessAggregator!.RegisterIEnumerateProcessor(view.ShowItemsAnimated(Items))),
            (Key.F8, view.Close)
        );
    }
}
