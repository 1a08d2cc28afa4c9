namespace EngineCore.GuiSystem;

/// <summary>Shows the main grenade slot, and the others while it is open.</summary>
public class GuiViewComponentInventoryDropdown : GuiViewComponentBase<ModelComponentInventoryDropdown>
{
    public Button OpenButton { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;
    public GUIViewTabsContainer Tabs { get; set; } = null!;

    protected override void CustomInit()
    {
        Subscriber.ListenEvent(OpenButton, () => Show(isOpen: true));
        Subscriber.ListenEvent(CloseButton, () => Show(isOpen: false));
        Listen(Model.TabsModels.Tabs.OnAddItem, (_, _) => Show(isOpen: false));
        Listen(Model.TabsModels.Tabs.OnRemoveItem, (_, _) => Show(isOpen: false));
        Subscriber.Follow(Model.MainTab, _ => Show(isOpen: false));
    }

    void Show(bool isOpen)
    {
        foreach (var (id, slot) in Tabs.Tabs)
        {
            var isMain = id == Model.MainTab.Value?.ID.Value;
            slot.SetActive(isOpen || isMain);
            if (isMain)
                slot.Transform.SetFirst();
        }
        OpenButton.Object.Active = !isOpen && Tabs.Tabs.Count > 1;
        CloseButton.Object.Active = isOpen;
    }
}
