/*
 * Drives the shop window: the top panel, the root group, the tabs, the scroll position and the
 * lock. The player's input leaves through IntentBack and IntentScrollSelectTab, which pass on
 * events of the inner parts, while SetShopListCenter goes the other way and moves the list.
 * CustomInit creates all the parts, so the setters can be used only after it.
 */
using Client;

namespace Game.Client;

public class GuiModelShopNew : ModelsComponentContainer
{
    public GuiModelTopPanel TopPanel { get; } = new();
}

public class GuiControllerShopNew : GuiControllerElem<GuiModelShopNew>
{
    GuiControllerTopPanel _topPanel = null!;
    GuiControllerScrollTarget _scroll = null!;
    GuiControllerComponentBool _hoverLock = null!;

    public static class Keys
    {
        public const string Scroll = "scroll";
        public const string HoverLock = "hoverLock";
    }

    public GameEvent<GameEventArgs> IntentBack { get; } = new();

    /// <summary>Carries the index of the group that the player has scrolled to.</summary>
    public GameEvent<GameEventSimpleArg<int>> IntentScrollSelectTab { get; } = new();

    public GuiControllerShopGroup RootGroup { get; private set; } = null!;
    public GuiControllerShopTabs Tabs { get; private set; } = null!;

    public void SetHoverLock(bool isLocked) => _hoverLock.Value = isLocked;

    public void SetShopListCenter(int index, bool instantly) => _scroll.SetTarget(index, instantly);

    public void SetTopPanelItems(List<ModelItem> items) => _topPanel.SetupItems(items);

    protected override void CustomInit()
    {
        _topPanel = CreateInnerController<GuiControllerTopPanel, GuiModelTopPanel>(ViewModel.TopPanel);
        _topPanel.BackButtonShow(true);
        // The panel has to exist before its event can be passed on; the same holds for the scroll
        // below.
        SubscribeAggregator.Redispatch(_topPanel.IntentGoToBack, IntentBack);
        // The root group and the tabs are built on the window's own model, unlike the top panel,
        // so their keys share one container with the window's and must differ.
        RootGroup = CreateInnerController<GuiControllerShopGroup, ModelsComponentContainer>(ViewModel);
        Tabs = CreateInnerController<GuiControllerShopTabs, ModelsComponentContainer>(ViewModel);
        _scroll = ComponentContainer.RegisterComponent(Keys.Scroll, new GuiControllerScrollTarget());
        SubscribeAggregator.Redispatch(_scroll.IntentSetTarget, IntentScrollSelectTab);
        _hoverLock = ComponentContainer.AddFlag(Keys.HoverLock);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        RootGroup.Clear();
    }
}
