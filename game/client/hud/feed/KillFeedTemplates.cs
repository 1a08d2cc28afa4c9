/*
 * Builds the two kill feeds of a screen and the templates for their rows. Register adds a builder
 * to the library under each row's path. AddCommonFeed and AddOwnFeed then create boards that refer
 * to the same descriptions, and a board makes one row from its template for each kill. Register
 * therefore has to run before the first kill is shown.
 */
namespace EngineCore.GuiSystem;

static class KillFeedTemplates
{
    /// <summary>
    /// Shared by Register and AddOwnFeed, so the path that is registered and the path that is
    /// requested can't drift apart.
    /// </summary>
    static readonly ViewDescription _contributionRow = new("GUI/Widgets/ViewKillingRowWithContribution");

    public static void Register(Library library)
    {
        library.AddTemplate(GUIMap.Widgets.WidgetKillingInfo.PathToTemplate, BuildWeaponRow);
        library.AddTemplate(_contributionRow.PathToTemplate, BuildContributionRow);
    }

    public static GUIViewKillingBoard AddCommonFeed(SceneObject screen) =>
        AddFeed(screen, GUIMap.Widgets.WidgetKillingInfo, Alignment.UpperRight, rows: 4, seconds: 5)
            .At(Alignment.UpperRight, HudStyle.Margin, 116);

    /// <summary>
    /// With a single row, a second kill within the two seconds moves the first to index 1, where it
    /// starts to fade at once.
    /// </summary>
    public static GUIViewKillingBoard AddOwnFeed(SceneObject screen) =>
        AddFeed(screen, _contributionRow, Alignment.UpperCenter, rows: 1, seconds: 2).At(Alignment.MiddleCenter, 0, -270);

    static GUIViewKillingBoard AddFeed(SceneObject screen, ViewDescription row, Alignment alignment, int rows, float seconds)
    {
        var feed = screen.AddChild("KillFeed");
        feed.Add<ColumnLayout>(column =>
        {
            column.Spacing = 3;
            column.ChildAlignment = alignment;
        });
        // The board's settings are assigned here because it has no useful defaults for them:
        // without a row count and a lifetime, each row would start to fade straight away.
        return feed.Add<GUIViewKillingBoard>(board =>
        {
            board.RowTemplate = row;
            board.RowsCount = rows;
            board.RowLifeTime = seconds;
        });
    }

    static void BuildWeaponRow(SceneObject row)
    {
        // Must come first: the image and the row layout fetched below are expected to be on the
        // object already.
        row.BecomePlate(30, HudStyle.Plate, 10).Corners = new Corners(3);
        row.Add<ViewKillingRowWithWeapon>(view =>
        {
            view.Group = row.Add<Group>();
            view.Background = row.Get<Image>()!;
            view.Layout = row.Get<RowLayout>()!;
            // The children are added in reading order: killer, weapon, victim.
            view.LabelKiller = row.AddNickname(230, TextStyle.Heading).OfSize(18);
            view.SpriteWeapon = row.AddPicture(64, 24);
            view.LabelDeadPlayer = row.AddNickname(230, TextStyle.Heading).OfSize(18);
        });
    }

    static void BuildContributionRow(SceneObject row)
    {
        row.BecomePlate(34, HudStyle.Plate.Fade(0.55f), 12);
        row.Add<ViewKillingRowWithContribution>(view =>
        {
            view.Group = row.Add<Group>();
            row.AddIcon("hud/deaths", 22);
            view.LabelName = row.AddNickname(260, TextStyle.Heading).OfSize(22).Colored(HudStyle.Enemy);
            // The number and its percent sign are separate texts in a row that fits its children,
            // so the view sets only the number and the sign stays next to it, whether it reads 5
            // or 100.
            var share = row.AddRow(34, 0);
            share.Get<RowLayout>()!.FitsChildren = true;
            view.LabelContribution = share.AddText(TextStyle.Heading).OfSize(22);
            share.AddText(TextStyle.Heading).OfSize(22).Text = "%";
        });
    }
}
