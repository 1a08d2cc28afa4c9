/*
 * Puts state on the armory's page and passes the player's input on as events. CustomInit makes an
 * inner controller for each part of GuiModelArmory and registers the screen's own components in
 * the container of ViewInfo, under the keys that ArmoryTemplate binds. The setters and the
 * forwarded events reach into these objects, so they work only after CustomInit. Attribute rows
 * and action buttons are kept by id: they are added when first asked for, updated after that, and
 * removed by the Actualize and Clear methods.
 */
using Client;
using Game.GuiSystem.UI;

namespace EngineCore.GuiSystem;

/// <summary>
/// Has one model for each part of the page, handed to its controller in CustomInit. The properties
/// can't be set again, so the two stay on the same objects.
/// </summary>
public class GuiModelArmory : GuiModelShooterBase
{
    public GuiModelTopPanel ModelTopPanel { get; } = new();
    public GUIModelTabsContainer ModelFilters { get; } = new();
    public GuiModelElemsContainer ModelItemsAttributes { get; } = new();
    public GuiModelElemsContainer ModelPerkList { get; } = new();
    public ModelsComponentContainer ItemInfo { get; } = new();
    public ModelsComponentContainer ItemPower { get; } = new();
    public ModelsComponentContainer ViewInfo { get; } = new();
}

/// <summary>The armory's screen. It shows what it is given and passes clicks and drags on.</summary>
public class GuiControllerArmory : GuiControllerShooterBase<GuiModelArmory>
{
    public const string InfoViewType = "ViewElemInfo";
    public const string ActionViewType = "action";

    /// <summary>
    /// The attribute rows by key, kept in step with _itemAttributes. A row must enter or leave both
    /// at once, or InfoAddOrUpdate would return a row that is no longer on the page.
    /// </summary>
    readonly Dictionary<string, GuiControllerInfoElem> _infos = [];
    GUIControllerImagedTabs _filters = null!;
    GuiControllerElemsContainer _itemAttributes = null!;
    GuiControllerDoubleText _itemPowerInfo = null!;
    GuiControllerComponentImage _equipImage = null!;
    GuiControllerComponentBool _equipEnable = null!;
    GuiControllerComponentDictionaryElems _actions = null!;
    GuiControllerRenderTexture _render = null!;
    GuiControllerComponentCustomEvent _upgraded = null!;

    /// <summary>The keys that the screen adds to those of its <see cref="ViewInfo"/>.</summary>
    public static class Keys
    {
        public const string EquipIcon = "viewEquipIcon";
        public const string EquipEnable = "viewEquipEnable";
        public const string Actions = "actions";
        public const string Items = "items";
        public const string Character = "characterView";
        public const string Upgraded = "upgraded";
    }

    /// <summary>Selects the item with this id. Tiles have events of their own.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentSelect { get; } = new();
    /// <summary>
    /// Like the events below, read from an inner object that CustomInit creates, so subscribing
    /// earlier fails on null.
    /// </summary>
    public GameEvent<GameEventSimpleArg<Vector2>> IntentDragCharacter => _render.OnRenderTextureDrag;
    public GameEvent<GameEventArgs> IntentLockMessageClick => ViewInfo.OnLockMessageClick;
    public GameEvent<GameEventArgs> IntentShardButtonClick => ViewInfo.OnShardButtonClick;
    public GameEvent<TabEventArgs> IntentSelectFilter => _filters.OnTabClick;

    public GuiControllerTopPanel ControllerTopPanel { get; private set; } = null!;
    public GuiControllerItemInfo ItemInfo { get; private set; } = null!;
    public GuiControllerViewInfo ViewInfo { get; private set; } = null!;
    public GuiControllerPerkList Perks { get; private set; } = null!;
    /// <summary>
    /// Handed out whole, since this class has no methods of its own to fill the tiles, as it has
    /// for attribute rows and actions.
    /// </summary>
    public GuiControllerComponentDictionaryElems ArmoryItems { get; private set; } = null!;

    public void SetPowerInfo(string current, string max) => _itemPowerInfo.Set(current, max);

    /// <summary>
    /// The flag alone shows or hides the picture. The sprite is stored either way, so clearing it
    /// is no substitute for passing false.
    /// </summary>
    public void SetEquipImage(bool enable, Sprite? sprite)
    {
        _equipEnable.Value = enable;
        _equipImage.Img = sprite;
    }

    public void SetViewRender(RenderTexture? texture) => _render.RenderTexture = texture;

    public void SetTopPanelItems(List<ModelItem> items) => ControllerTopPanel.SetupItems(items);

    /// <summary>A single filter gets no tab.</summary>
    public void SetFilterTabs(IReadOnlyList<IFilter> filters)
    {
        // Clearing comes before the check, so that going from several filters to one also removes
        // the old tabs, and a repeated call does not double them.
        _filters.ClearTabs();
        if (filters.Count < 2)
            return;
        foreach (var filter in filters)
            _filters.AddImagedTab(filter.Id, filter.ViewName, filter.Sprite);
    }

    /// <summary>
    /// Call it after SetFilterTabs, which rebuilds the tabs and selects none.
    /// </summary>
    public void SetSelectTab(IFilter filter) => _filters.SelectTab(filter.Id);

    /// <summary>
    /// The rays, their sound and the punch of the level are all bound to this one event.
    /// </summary>
    public void PlayUpgrade() => _upgraded.DoEvent();

    /// <summary>Returns the attribute row of this key, which is added if it is new.</summary>
    public GuiControllerInfoElem InfoAddOrUpdate(string key) =>
        _infos.TryGetValue(key, out var row) ? row : _infos[key] = _itemAttributes.AddElem<GuiControllerInfoElem>(key, InfoViewType);

    /// <summary>Removes the rows that are not listed.</summary>
    public void ActualizeInfoElems(IEnumerable<string> keys)
    {
        // Copied to a list first, since the loop removes from the dictionary that Except reads.
        // With rows a, b and c and the keys a and c, only b goes.
        foreach (var key in _infos.Keys.Except(keys).ToList())
        {
            _infos.Remove(key);
            _itemAttributes.RemoveElem(key);
        }
    }

    public void SetInfoElemsOrder(IEnumerable<string> keys) => _itemAttributes.SetOrder(keys);

    /// <summary>
    /// An empty list keeps no key, so each row is removed from the dictionary and the page alike.
    /// </summary>
    public void InfoElemsClear() => ActualizeInfoElems([]);

    /// <summary>A button that exists already calls only the new action afterwards.</summary>
    public void ActionsAddOrUpdate(
        string id,
        string label,
        TypeColor color,
        Action onClick,
        string priceText = "",
        Sprite? priceIcon = null
    )
    {
        var button = _actions.AddOrUpdate<GuiControllerButtonAction>(id, ActionViewType)!;
        button.SetId(id);
        // A kept button still has the handler of the last call, and without this one click would
        // run both. It also drops handlers added from elsewhere, so pass the whole reaction in
        // onClick.
        button.IntentClick.Clear();
        button.IntentClick.AddSubscription((_, _) => onClick());
        button.SetButtonText(label);
        button.SetColor(color);
        // Only the text decides whether the price is seen: with an empty text the row is hidden
        // even if there is an icon.
        button.SetVisibleItemMicro(priceText.Length > 0);
        button.SetItemMicro(priceText, priceIcon);
    }

    public void ActionsClear() => _actions.RemoveAll();

    public void ActionsSetOrder(IEnumerable<string> ids) => _actions.SetInfoElemsOrder(ids);

    public void ActionsActualize(IEnumerable<string> ids) => _actions.Actualize(ids);

    protected override void CustomInit()
    {
        ControllerTopPanel = CreateInnerController<GuiControllerTopPanel, GuiModelTopPanel>(ViewModel.ModelTopPanel);
        ControllerTopPanel.BackButtonShow(true);
        _filters = CreateInnerController<GUIControllerImagedTabs, GUIModelTabsContainer>(ViewModel.ModelFilters);
        _itemAttributes = CreateInnerController<GuiControllerElemsContainer, GuiModelElemsContainer>(ViewModel.ModelItemsAttributes);
        Perks = CreateInnerController<GuiControllerPerkList, GuiModelElemsContainer>(ViewModel.ModelPerkList);
        _itemPowerInfo = CreateInnerController<GuiControllerDoubleText, ModelsComponentContainer>(ViewModel.ItemPower);
        ItemInfo = CreateInnerController<GuiControllerItemInfo, ModelsComponentContainer>(ViewModel.ItemInfo);
        ViewInfo = CreateInnerController<GuiControllerViewInfo, ModelsComponentContainer>(ViewModel.ViewInfo);

        // ViewInfo must have been created by now. The page's controls hang below its part, so the
        // screen's components join its container, and their keys must differ from those in
        // GuiControllerViewInfo.Keys.
        var components = ViewInfo.ComponentContainer;
        _equipImage = components.AddPicture(Keys.EquipIcon);
        _equipEnable = components.AddFlag(Keys.EquipEnable);
        _actions = components.AddList(Keys.Actions, ViewInfo);
        ArmoryItems = components.AddList(Keys.Items, ViewInfo);
        _render = components.RegisterComponent(Keys.Character, new GuiControllerRenderTexture());
        _upgraded = components.AddEvent(Keys.Upgraded);
    }

    /// <summary>
    /// The rows belong to the container that CustomInit made. If they stayed here, InfoAddOrUpdate
    /// would return old rows after the next CustomInit instead of adding new ones.
    /// </summary>
    protected override void CustomUninit() => _infos.Clear();
}
