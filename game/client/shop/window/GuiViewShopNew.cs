/*
 * Builds the shop window and the templates of its tabs and groups. Register hands the library a
 * build method for each: Build lays out the scrolling row of groups and the row of tabs, while
 * BuildGroup and BuildTab make the elements of those lists. GetElementTemplates ties the nesting
 * together by telling each list of groups which templates it can use. Everything shown is bound by
 * the keys of the matching controllers.
 */
using Client;
using Client.Views;
using GroupKeys = Game.Client.GuiControllerShopGroup.Keys;
using TabKeys = Game.Client.GuiControllerShopTab.Keys;

namespace Game.Client;

/// <summary>The shop is one row of groups that scrolls sideways, between the top panel and the tabs.</summary>
public class GuiViewShopNew : GuiViewShooterBase<GuiModelShopNew>
{
    const string TabTemplate = "GUI/Shop/Tab";
    const float TabHeight = 68;
    const float HeadingHeight = 56;

    // A list loads its element templates at once, so a group's template can't contain itself. Each level of nesting has its own template
    // instead.
    const int GroupDepths = ShopTreeView.GroupLevels;

    GuiViewTopPanel _topPanel = null!;
    GuiViewElem _viewElem = null!;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewShopNew>(GUIMap.ViewShopNew, Build);
        library.AddElement(TabTemplate, 200, TabHeight, BuildTab);
        // Registers one template for each pair of type and depth. The width is 0 because a group
        // takes its width from its children. Each lambda keeps the type and depth of its own turn
        // of the loops.
        foreach (var type in Enum.GetValues<TypeGroup>())
        foreach (var depth in Enumerable.Range(0, GroupDepths))
            library.AddElement(GroupTemplate(type, depth), 0, ShopTileTemplates.Height, group => BuildGroup(group, type, depth));
    }

    protected override void CustomInit()
    {
        AddInnerView(_topPanel, ViewModel.TopPanel);
        AddInnerView<GuiViewElem, ModelsComponentContainer>(_viewElem, ViewModel);
    }

    static string GroupTemplate(TypeGroup type, int depth) => $"GUI/Shop/Group{type}{depth}";

    /// <summary>
    /// A list offers the tile made for its parent's type and, while depth is below GroupDepths, the
    /// groups of that depth. With two levels, for example, the root offers groups of depth 0 and
    /// these offer depth 1; those of depth 1 ask for depth 2 and get tiles only, which ends the
    /// nesting.
    /// </summary>
    static (string, string)[] GetElementTemplates(TypeGroup parent, int depth) =>
        [
            (GuiControllerShopGroup.TileView, ShopTileTemplates.PathFor(parent)),
            .. Enum.GetValues<TypeGroup>().Where(_ => depth < GroupDepths).Select(type => (type.ToString(), GroupTemplate(type, depth))),
        ];

    static void Build(SceneObject screen, GuiViewShopNew view)
    {
        screen.AddPageBackground();
        view._topPanel = GuiViewTopPanel.AddToPage(screen, "key_lobby_shop");
        view._viewElem = screen.AddPart("Shop");
        var shop = view._viewElem.Object;

        var window = shop.AddScrolling(0, 0, out var content, isHorizontal: true);
        // The second inset leaves room for the row of tabs with a gap below and above it, the last
        // one for the top panel.
        window.Rectangle.Stretch(0, TabHeight + 2 * HouseStyle.Gap, 0, GuiViewTopPanel.Height - HouseStyle.Tight);
        var row = content.Get<RowLayout>()!;
        row.Stretch = default;
        row.Spacing = 48;
        row.Padding = new(HouseStyle.Edge, HouseStyle.Gap, HouseStyle.Edge, HeadingHeight + HouseStyle.Tight);
        content.Lists(GroupKeys.Elems, GetElementTemplates(TypeGroup.None, 0));
        window.Bind<GuiViewComponentScrollRectPosition>(
            GuiControllerShopNew.Keys.Scroll,
            scroll =>
            {
                scroll.ScrollRect = window.Get<ScrollView>()!;
                scroll.Duration = 0.3f;
            }
        );

        var tabs = shop.AddRow(TabHeight, HouseStyle.Tight).At(Alignment.LowerCenter, 0, HouseStyle.Gap);
        tabs.Get<RowLayout>()!.Stretch = Stretch.Both;
        tabs.Rectangle.AnchorMin = Vector2.Zero;
        tabs.Rectangle.AnchorMax = Vector2.UnitX;
        // The anchors span the width of the shop, so the width given here is a difference from it:
        // minus two edges leaves one edge free on each side.
        tabs.Sized(-2 * HouseStyle.Edge, TabHeight).Lists(GuiControllerShopTabs.Key, (GuiControllerShopTabs.TabView, TabTemplate));
        shop.AddBusyLock(GuiControllerShopNew.Keys.HoverLock);
    }

    static void BuildGroup(SceneObject group, TypeGroup type, int depth)
    {
        if (type == TypeGroup.GridGroup)
        {
            group.BecomeBalancedGrid(GroupKeys.LayOut, ShopTileTemplates.SmallSize, ShopTileTemplates.Spacing).Rows = 2;
        }
        else
        {
            group.Add<RowLayout>(row =>
            {
                row.Spacing = ShopTileTemplates.Spacing;
                row.FitsChildren = true;
            });
        }

        // The heading hangs above the group, so that the tiles of all groups line up.
        var heading = group.AddRow(HeadingHeight).At(Alignment.UpperLeft, 0, -HeadingHeight - 4);
        // Without this the heading would take a place in the layout among the tiles.
        heading.Rectangle.IgnoresLayout = true;
        heading.AddText(TextStyle.Heading).Shows(GroupKeys.Title);
        heading.AddCountdown(GroupKeys.TimeLeft).SeenIf(GroupKeys.TimeShow);
        group.Lists(GroupKeys.Elems, GetElementTemplates(type, depth + 1));
    }

    static void BuildTab(SceneObject tab)
    {
        tab.Paint(HouseStyle.Raised.Fade(0.7f)).Outline = new(HouseStyle.Line, 1.5f);
        // This invisible shape reaches past the tab, by 12 above and by the gap below, so that a
        // press just outside still lands on it.
        tab.AddShape(0, 0, Color.Clear).Rectangle.Stretch(0, -HouseStyle.Gap, 0, -12);
        tab.BecomeButton().Raises(TabKeys.Button);
        tab.AddCaption(28).Shows(TabKeys.TitleInactive).Colored(HouseStyle.Quiet).Filling();
        var chosen = tab.AddLayer().SeenIf(TabKeys.Selected);
        chosen.Paint(HouseStyle.Accent).LowerColor = HouseStyle.AccentLower;
        chosen.AddCaption(28).Shows(TabKeys.TitleActive).Colored(HouseStyle.OnAccent).Filling();
        tab.AddBadge(TabKeys.Notification).Rectangle.AnchoredPosition = new(-20, -4);
    }
}
