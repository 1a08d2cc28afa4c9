/*
 * Keeps the tabs of the grenade strip and passes the throws of its slots on through a single
 * event. Init creates the tab container, so it has to come before items are added. The main slot
 * is held in the model, where the view follows it.
 */
namespace EngineCore.GuiSystem;

/// <summary>The grenade slots. The first one that is added is the main one.</summary>
public class GuiControllerComponentInventoryDropdown(GuiControllerFactory factory)
    : GuiControllerComponentBase<ModelComponentInventoryDropdown>
{
    readonly SubscribeAggregator _subscriber = new();

    public GUIControllerTabsContainer Tabs { get; private set; } = null!;

    /// <summary>A grenade of that weapon was used.</summary>
    public GameEvent<GameEventSimpleArg<ID>> OnShoot { get; } = new();

    public void AddItem(ModelWeapon weapon, DefinitionWeapon definition, DefinitionGuiViewSettings viewSettings)
    {
        var slot = Tabs.AddTab<GuiControllerGrenadeSlot, GUIModelTab>(weapon.ID.ToString());
        slot.SetWeapon(weapon, definition, viewSettings);
        _subscriber.Redispatch(slot.OnShoot, OnShoot);
        // The tab is already in the list here, so a count of 1 means that this is the first
        // grenade.
        if (Model.TabsModels.TabsList.Count == 1)
            SetMainItem(weapon.ID);
    }

    public void SetMainItem(ID id) => Model.MainTab.Value = Tabs.GetTab(id.ToString()).TabModel;

    public void RemoveAll()
    {
        // Drops the links to the throw events of the old slots before those slots go.
        _subscriber.Unsubscribe();
        Tabs.RemoveAll();
    }

    protected override void CustomInit() =>
        Tabs = factory.CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(Model.TabsModels);

    protected override void CustomUninit() => _subscriber.Unsubscribe();
}
