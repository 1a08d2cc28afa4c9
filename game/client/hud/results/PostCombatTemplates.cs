/*
 * Builds the object trees of both post-combat screens and of the video offer dialog, and stores
 * the parts in the fields of their views. Register ties each screen to its build method. Both
 * post-combat screens go through AddFrameAndTeams for the background, result words, back button
 * and team lists; the one with rewards then adds a second page, tabs and a lobby button. The time
 * widgets of all pages are collected in the view's one list on the way.
 */
namespace EngineCore.GuiSystem;

static class PostCombatTemplates
{
    const int RowsPerTeam = 10;
    const float RowSpacing = 4;
    const float PageTop = 116;
    /// <summary>
    /// What is left of the lowest canvas height after 116 above and 128 below, which comes to
    /// Canvas.MinHeight - 244.
    /// </summary>
    const float PageHeight = Canvas.MinHeight - PageTop - 128;
    const float HeadHeight = 44;

    public static void Register(Library library)
    {
        library.AddScreen<GUIViewPostCombatScreenOLD>(GUIMap.ViewPostCombatScreenOLD, BuildWithRewards);
        library.AddScreen<GUIViewPostCombatScreen>(GUIMap.ViewPostCombatScreen, BuildTeamsOnly);
        library.AddScreen<GuiViewVideoOfferRewardDialog>(GUIMap.ViewVideoOfferRewardDialog, BuildVideoOffer);
        ChestOfferCameraRender.Register(library);
    }

    static void BuildTeamsOnly(SceneObject screen, GUIViewPostCombatScreen view)
    {
        AddFrameAndTeams(view);
        view.ButtonNext = screen.AddButton("key_next").At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Wide);
    }

    static void BuildWithRewards(SceneObject screen, GUIViewPostCombatScreenOLD view)
    {
        // Both pages come from AddPage and so lie at the same place; the view gets each in a field
        // of its own, to show one at a time.
        view.TeamStatPage = AddFrameAndTeams(view);
        view.MyStatPage = AddMyStatPage(AddPage(screen), view.TaskTimeWidgets);
        view.Tabs = screen.AddTabs().Sized(480, 64).At(Alignment.UpperRight, HouseStyle.Edge, 28);
        // Where NEXT was on the podium, so that whoever goes on clicking there sees his result, and stops.
        view.ButtonNext = screen.AddButton("key_next", ButtonKind.Plain).At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Wide);
        view.ButtonToLobby = screen.AddButton("key_toLobby").At(Alignment.LowerCenter, 0, HouseStyle.Wide);
    }

    /// <summary>Returns the page with the team lists.</summary>
    static SceneObject AddFrameAndTeams<TModel>(GUIViewPostCombatBase<TModel> view)
        where TModel : GUIModelPostCombatBase
    {
        // No camera draws the level at this point.
        var screen = view.Object;
        screen.AddFill(HouseStyle.Raised).LowerColor = HouseStyle.Window;
        // Higher than the screen, whatever its shape, and as wide as the picture's proportions make it.
        screen.AddIcon("loading", 0, Color.Hex("#7F9CC030")).Rectangle.Stretch(-2000, -124, -2000, -124);
        // One word per result, all at the same spot and stored by result, so that the view can
        // pick the one that applies.
        foreach (var result in Enum.GetValues<MatchResult>())
            view.Banners.Add(
                result,
                ResultTemplates
                    .AddResultWord(screen, result, TextStyle.Display)
                    .OfSize(64)
                    .Boxed(400, 80, Alignment.MiddleLeft)
                    .At(Alignment.UpperLeft, HouseStyle.Edge, 20)
                    .Object
            );
        view.ButtonBack = screen.AddButton("key_back", ButtonKind.Quiet, 220).At(Alignment.LowerLeft, HouseStyle.Edge, HouseStyle.Wide);

        var page = AddPage(screen);
        // The height left for the rows of a team. The head and ten rows make eleven lines with ten
        // gaps between them, so PageHeight loses 44 + 10 * 4 = 84. Changing the number of rows or
        // the spacing changes this with it.
        view.ColumnHeight = PageHeight - HeadHeight - RowsPerTeam * RowSpacing;
        AddTeam(page, "key_postCombat_my_team", HudStyle.Own, view.MyTeamRows, view.TaskTimeWidgets);
        AddTeam(page, "key_postCombat_enemy_team", HudStyle.Enemy, view.EnemyTeamRows, view.TaskTimeWidgets);
        return page;
    }

    static SceneObject AddPage(SceneObject screen)
    {
        // Its height is fixed, so that its lines stay as high in a narrow window, where the screen is higher.
        var page = screen
            .AddRow(alignment: Alignment.MiddleCenter)
            .Sized(-2 * HouseStyle.Edge, PageHeight)
            .At(Alignment.UpperCenter, 0, PageTop);
        // The anchors span the upper edge from (0, 1) to (1, 1), so the width given above counts
        // relative to the screen's: -2 * Edge leaves a margin of Edge on either side.
        page.Rectangle.AnchorMin = Vector2.UnitY;
        page.Rectangle.AnchorMax = Vector2.One;
        // Gives the columns the full height of the page, which is why they are created with no
        // height of their own.
        page.Get<RowLayout>()!.Stretch = Stretch.Across;
        page.Add<Appearing>().FromScale = 0.98f;
        return page;
    }

    static SceneObject AddPageColumn(SceneObject page, float spacing)
    {
        var column = page.AddColumn(spacing);
        // The page's row sets the column's height, so the column must not shrink to its lines.
        column.Get<ColumnLayout>()!.FitsChildren = false;
        return column;
    }

    static SceneObject AddLine(SceneObject column, float height, Color color)
    {
        var line = column.AddRow(height, HouseStyle.Tight);
        line.Get<RowLayout>()!.Padding = new Padding(HouseStyle.Gap, 0, HouseStyle.Tight, 0);
        // The paint also gives the line its Image, which AddTeam and AddStatLine fetch afterwards
        // without a null check.
        line.Paint(color, 10);
        return line;
    }

    static void AddTeam(
        SceneObject page,
        string title,
        Color color,
        List<GUIViewPostCombatPlayerItem> rows,
        List<SceneObject> taskTimeWidgets
    )
    {
        // As narrow as the headings allow, so that the widest nickname is whole on the narrowest screen.
        const float Kills = 72;
        const float Deaths = 58;
        const float Time = 74;
        var column = AddPageColumn(page, RowSpacing);
        // Both team columns grow, so they share the width of the page.
        column.Rectangle.Grows = true;
        var head = AddLine(column, HeadHeight, color);
        head.AddText(title, TextStyle.Title).OfSize(24).Colored(HouseStyle.Window).Growing();
        // The headings and the cells below use the same three widths, and all lines get the same
        // padding from AddLine, so the figures stand under their headings. A width has to change
        // for both.
        ResultTemplates.AddHeading(head, MatchContributionType.Kills, Kills).Colored(HouseStyle.Window);
        ResultTemplates.AddHeading(head, MatchContributionType.Deaths, Deaths).Colored(HouseStyle.Window);
        // The heading and the ten cells of the time column go into one list, 11 for a team and 22
        // for both, so that the column can be hidden as a whole.
        taskTimeWidgets.Add(ResultTemplates.AddHeading(head, MatchContributionType.TaskTime, Time).Colored(HouseStyle.Window).Object);
        for (var i = 0; i < RowsPerTeam; i++)
        {
            // The line starts with no height; ColumnHeight tells the view how much there is to
            // share out among the rows.
            var line = AddLine(column, 0, HouseStyle.Panel);
            var row = line.Add<GUIViewPostCombatPlayerItem>();
            row.Background = line.Get<Image>()!;
            // The name has no width limit of its own and grows into what the figures leave, which
            // take 72 + 58 + 74 = 204 besides the gaps.
            row.LabelPlayerName = line.AddNickname(float.MaxValue, TextStyle.Heading).OfSize(25).Growing();
            row.LabelFragsCount = line.AddText(TextStyle.Heading).OfSize(27).Boxed(Kills, 36);
            row.LabelDeadCount = line.AddText().Boxed(Deaths, 36);
            row.LabelTaskTime = line.AddText(TextStyle.Small).Boxed(Time, 36);
            taskTimeWidgets.Add(row.LabelTaskTime.Object);
            // Rows are stored from top to bottom, so the index in the list is the place in the
            // team.
            rows.Add(row);
        }
    }

    static GuiViewPostCombatMyStatOLD AddMyStatPage(SceneObject page, List<SceneObject> taskTimeWidgets)
    {
        // The view sits on the page object itself, so switching the view switches the whole page.
        var view = page.Add<GuiViewPostCombatMyStatOLD>();
        var list = AddPageColumn(page, HouseStyle.Tight).Sized(600, 0);
        (view.LabelFrags, view.LabelRewardForFrags) = AddEarning(list, "hud/kills", "key_postCombat_kills");
        (view.LabelDamages, view.LabelRewardForDamage) = AddEarning(list, "hud/damage", "key_postCombat_damage");
        (view.LabelTaskTime, view.LabelRewardForTaskTime) = AddEarning(list, "hud/time", "key_postCombat_task_time");
        // The label's parent is the line made by AddEarning. Adding that line instead of the label
        // takes the icon, title and points away together with the time.
        taskTimeWidgets.Add(view.LabelTaskTime.Transform.Parent!.Object);
        var outcome = AddStatLine(list, "hud/capture");
        view.LabelWinOrDefeat = outcome.AddText().Growing();
        view.LabelRewardForMatchComplete = AddPoints(outcome);
        var rating = AddStatLine(list, "lobby/rating");
        rating.AddText("key_postCombat_rating").Growing();
        // Rating has no points label after it, because the signed change is itself the figure of
        // this line.
        view.LabelDeltaMMR = rating.AddText(TextStyle.Title).Boxed(120, 60, Alignment.MiddleRight);

        var offer = AddOfferCard(page, out var picture);
        // The view is put on the card itself, so following IsActive hides the title, the chest and
        // the button together.
        view.VideoAdOffer = offer.Add<GuiViewVideoAdOffer>();
        view.VideoAdOffer.Picture = picture;
        view.VideoAdOffer.Button = offer
            .AddButton("key_video_offer_watch", ButtonKind.Plain, 240)
            .At(Alignment.LowerCenter, 0, HouseStyle.Wide);
        // A second card of the same make stands next to the offer in the page's row. It is
        // switched by WatchVideoCompleted and not by the offer's IsActive, so the two are
        // independent.
        view.WidgetVideoWatched = AddOfferCard(page, out var watchedPicture);
        view.ChestRewardImage = watchedPicture;
        view.WidgetVideoWatched.AddIcon("lobby/check", 40, HouseStyle.Good).At(Alignment.LowerCenter, 0, 68);
        view.WidgetVideoWatched.AddText("key_video_offer_watched")
            .Colored(HouseStyle.Good)
            .Boxed(250, 36)
            .At(Alignment.LowerCenter, 0, HouseStyle.Wide);
        return view;
    }

    static SceneObject AddStatLine(SceneObject list, string icon)
    {
        var line = AddLine(list, 0, HouseStyle.Panel);
        // The five lines of the list grow alike and so divide the height of the column among them.
        line.Rectangle.Grows = true;
        line.Get<Image>()!.Outline = new Outline(HouseStyle.Line, 1.5f);
        // Replaces the narrower padding that AddLine has set.
        line.Get<RowLayout>()!.Padding = new Padding(HouseStyle.Wide, 0, HouseStyle.Wide, 0);
        line.Get<RowLayout>()!.Spacing = HouseStyle.Gap;
        line.AddIcon(icon, 36, HouseStyle.Quiet);
        return line;
    }

    static (Label Amount, Label Reward) AddEarning(SceneObject list, string icon, string title)
    {
        var line = AddStatLine(list, icon);
        line.AddText(title).Growing();
        // The parts of the tuple are evaluated from left to right, and each adds to the row as it
        // runs. The amount therefore stands before the points; swapping them would swap the labels
        // on the screen as well.
        return (line.AddText(TextStyle.Heading).Boxed(110, 44, Alignment.MiddleRight), AddPoints(line));
    }

    /// <summary>
    /// Returns the label of the number only, since the word for points behind it stays as it is.
    /// </summary>
    static Label AddPoints(SceneObject line)
    {
        var amount = line.AddText(TextStyle.Heading).Colored(HouseStyle.Accent).Boxed(96, 44, Alignment.MiddleRight);
        line.AddText("key_postCombat_points", TextStyle.Small).Boxed(34, 44, Alignment.MiddleRight);
        return amount;
    }

    static SceneObject AddOfferCard(SceneObject page, out TextureImage picture)
    {
        var card = page.AddChild("Offer").Sized(280, 0);
        card.Paint(HouseStyle.Panel, HouseStyle.Cut).Outline = new Outline(HouseStyle.Line, 1.5f);
        card.AddText("key_video_offer_title", TextStyle.Heading).OfSize(28).Boxed(250, 40).At(Alignment.UpperCenter, 0, HouseStyle.Wide);
        picture = AddChest(card.AddChild("Chest").At(Alignment.MiddleCenter, 0, 24), 260);
        return card;
    }

    static TextureImage AddChest(SceneObject place, float size)
    {
        // The rays are added before the picture so that they lie behind it.
        place.AddIcon("lobby/rays", size, HouseStyle.Accent.Fade(0.35f));
        return place.AddChild("Picture").Sized(size, size).Add<TextureImage>();
    }

    static void BuildVideoOffer(SceneObject screen, GuiViewVideoOfferRewardDialog view)
    {
        var window = screen.AddWindow("key_video_offer_title", 620);
        // The place is 240 high and the picture 280, so the picture reaches 40 beyond the room it
        // takes in the window.
        view.Picture = AddChest(window.AddChild("Chest").Sized(0, 240), 280);
        window.AddText("key_video_offer_text").Wrapping().Alignment = Alignment.MiddleCenter;
        var answers = window.AddAnswers();
        view.CloseButton = answers.AddButton("key_close", ButtonKind.Quiet);
        view.ButtonWatchVideo = answers.AddButton("key_video_offer_watch");
    }
}
