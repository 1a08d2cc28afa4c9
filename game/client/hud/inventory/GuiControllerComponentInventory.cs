namespace EngineCore.GuiSystem;

/// <summary>
/// The strip of the player's weapons. A tap requests that weapon; after a grenade throw the strip requests the last used gun, or else the
/// first, unless the player has chosen another weapon since.
/// </summary>
public class GuiControllerComponentInventory(IDefinitionHolder definitionHolder, GuiControllerFactory factory)
    : GuiControllerComponentBase<ModelComponentInventory>
{
    const double SwitchBackSeconds = 0.17;

    readonly DefinitionGuiViewSettings _guiViewSettings = (DefinitionGuiViewSettings)definitionHolder["DefinitionGuiViewSettings"];
    readonly GuiControllerComponentInventoryDropdown _rightTabs = new(factory);
    readonly SubscribeAggregator _subscriber = new();
    readonly GameEventSimpleArg<ID> _args = new(default);
    GUIControllerTabsContainer _middleTabs = null!;
    ICoroutineProcessor? _switchBack;
    ID? _lastGun;

    public GameEvent<GameEventSimpleArg<ID>> OnClickItem { get; } = new();

    public GUIModelTabsContainer MiddleItems => Model.MiddleItems;

    /// <summary>The weapon that is marked as being in hand.</summary>
    public ID? SelectedID { get; private set; }

    /// <summary>Rebuilds both strips. Sorts the list by weapon id.</summary>
    public void SetInventory(List<ModelWeapon> weapons)
    {
        var selected = SelectedID;
        SelectedID = null;
        _lastGun = null;
        _middleTabs.RemoveAll();
        _rightTabs.RemoveAll();
        weapons.Sort(static (a, b) => a.ID.Value.CompareTo(b.ID.Value));
        foreach (var weapon in weapons)
            AddItem(weapon, (DefinitionWeapon)definitionHolder[weapon.DefinitionID]);
        for (var number = 1; FindSlot(number) is { } slot; number++)
            slot.SetNumber(number);
        if (weapons.Find(weapon => weapon.ID == selected) is { } inHand)
            Select(inHand.ID);
    }

    public void Select(ID id)
    {
        var tabID = id.ToString();
        if (_middleTabs.ExistTab(tabID))
        {
            _lastGun = id;
            _middleTabs.SelectTab(tabID);
            _rightTabs.Tabs.Unselect();
        }
        else if (_rightTabs.Tabs.ExistTab(tabID))
        {
            _middleTabs.Unselect();
            _rightTabs.Tabs.SelectTab(tabID);
        }
        else
        {
            throw new ArgumentException($"{this}. Not found selected id: {id}");
        }
        SelectedID = id;
    }

    public void SetMainRightTab(ID id) => _rightTabs.SetMainItem(id);

    /// <summary>Taps a slot by its number, counted from 1 over the guns and then the grenades. Does nothing if there is no such slot.</summary>
    public void PressSlot(int number) => FindSlot(number)?.Tap();

    protected override void CustomInit()
    {
        _middleTabs = factory.CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(MiddleItems);
        _rightTabs.Init();
        Model.RightItems = _rightTabs.Model;
        _subscriber.ListenEvent(_middleTabs.OnTabClick, HandleTabClick);
        _subscriber.ListenEvent(_rightTabs.Tabs.OnTabClick, HandleTabClick);
        _subscriber.ListenEvent(_rightTabs.OnShoot, HandleShoot);
    }

    protected override void CustomUninit()
    {
        _lastGun = null;
        _switchBack?.Stop();
        _subscriber.Unsubscribe();
        _rightTabs.Uninit();
    }

    GuiControllerWeaponSlot? FindSlot(int number)
    {
        var guns = MiddleItems.TabsList.Count;
        var (strip, index) = number <= guns ? (_middleTabs, number - 1) : (_rightTabs.Tabs, number - guns - 1);
        return strip.ViewModel.TabsList.ElementAtOrDefault(index) is { } tab ? (GuiControllerWeaponSlot)strip.GetTab(tab.ID.Value) : null;
    }

    void AddItem(ModelWeapon weapon, DefinitionWeapon definition)
    {
        if (definition is DefinitionWeaponGrenadeHandThrower)
            _rightTabs.AddItem(weapon, definition, _guiViewSettings);
        else
            _middleTabs.AddTab<GuiControllerWeaponSlot, GUIModelTab>(weapon.ID.ToString()).SetWeapon(weapon, definition, _guiViewSettings);
    }

    void HandleTabClick(object sender, TabEventArgs args)
    {
        _switchBack?.Stop();
        RequestWeapon(WeaponOf(args.Model));
    }

    void HandleShoot(object sender, GameEventSimpleArg<ID> args)
    {
        // The player may have chosen another grenade before the server confirmed the throw.
        if (_rightTabs.Model.TabsModels.SelectedTab.Value is { } grenade && WeaponOf(grenade) != args.value)
            return;
        // A player who died with a grenade in hand comes back with it, so the new strip has seen no gun yet.
        if (_lastGun is null && MiddleItems.TabsList.FirstOrDefault() is { } firstGun)
            _lastGun = WeaponOf(firstGun);
        if (_lastGun is not null && _switchBack is null or { IsCompleted: true })
            _switchBack = factory.ProcessAggregator.RegisterIEnumerateProcessor(SwitchBack());
    }

    IEnumerator SwitchBack()
    {
        yield return new CoroutineSystemWaitForSeconds(SwitchBackSeconds);
        if (_lastGun is { } gun)
            RequestWeapon(gun);
    }

    static ID WeaponOf(GUIModelTab tab) => new(ushort.Parse(tab.ID.Value));

    void RequestWeapon(ID id)
    {
        _args.value = id;
        OnClickItem.Dispatch(this, _args);
    }
}
