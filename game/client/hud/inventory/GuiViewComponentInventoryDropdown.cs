namespace EngineCore.GuiSystem;

/// <summary>Shows the main grenade slot, and the others while it is open.</summary>
public class GuiViewComponentInventoryDropdown : GuiViewComponentBase<ModelComponentInventoryDropdown>
{
    /// <summary>The handle is for fingers: a captured mouse can't press it, and each grenade has its own key.</summary>
    bool _hasHandle;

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

    protected override void Frame()
    {
        if (_hasHandle != World.Input.HasBeenTouched)
            Show(isOpen: false);
    }

    void Show(bool isOpen)
    {
        _hasHandle = World.Input.HasBeenTouched;
        isOpen |= !_hasHandle;
        foreach (var (id, slot) in Tabs.Tabs)
        {
            var isMain = id == Model.MainTab.Value?.ID.Value;
            slot.SetActive(isOpen || isMain);
            if (isMain)
                slot.Transform.SetFirst();
        }
        OpenButton.Object.Active = _hasHandle && !isOpen && Tabs.Tabs.Count > 1;
        CloseButton.Object.Active = _hasHandle && isOpen;
    }
}
