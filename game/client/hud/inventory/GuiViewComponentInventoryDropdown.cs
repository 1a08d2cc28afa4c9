/*
 * Decides which grenade slots and which handle are visible. Changes of the tab list or the main
 * tab, presses on the handles and the first touch all lead to Show, which works out the whole
 * state anew.
 */
namespace EngineCore.GuiSystem;

/// <summary>
/// Shows all grenade slots. From the first touch on, all but the main one are folded behind a handle, which a captured mouse can't press.
/// </summary>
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
        Run(FoldAtFirstTouch());
    }

    IEnumerator FoldAtFirstTouch()
    {
        while (!World.Input.HasBeenTouched)
            yield return null;
        Show(isOpen: false);
    }

    void Show(bool isOpen)
    {
        var hasHandle = World.Input.HasBeenTouched;
        // Without touch there is no handle to unfold the strip, so a request to close it is
        // overruled.
        isOpen |= !hasHandle;
        foreach (var (id, slot) in Tabs.Tabs)
        {
            var isMain = id == Model.MainTab.Value?.ID.Value;
            slot.SetActive(isOpen || isMain);
            if (isMain)
                slot.Transform.SetFirst();
        }
        // With three grenades after the first touch, the closed strip shows one slot and the open
        // button. A single grenade gets no open button, as nothing is hidden.
        OpenButton.Object.Active = !isOpen && Tabs.Tabs.Count > 1;
        CloseButton.Object.Active = isOpen && hasHandle;
    }
}
