/*
 * Builds the common battle screen, the screens of three modes and the sign of a capture point.
 * Register ties each builder to its path and view type. A builder adds the widgets, binds many of
 * them to BattleScreenKeys and hands the view those it needs as references, such as HealthPanel.
 * The mode builders call AddFeeds first, because it creates the Components object under which the
 * keyed widgets belong. Team fight and capture point share AddScores and AddHealth, which both use
 * ShowOn to join a bar and its number.
 */
namespace EngineCore.GuiSystem;

static class BattleScreenTemplates
{
    /// <summary>The row below the scores, for what is special about the mode.</summary>
    const float ModeRowTop = 66;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewGameScreenCommon>(GUIMap.ViewGameScreenCommon, BuildCommon);
        library.AddScreen<GuiViewGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight, (_, view) => BuildTeamFight(view));
        library.AddScreen<GuiViewGameScreenZombieEscape>(GUIMap.ViewGameScreenZombieEscape, (_, view) => BuildZombieEscape(view));
        library.AddScreen<GUIViewGameScreenCapturePoint>(GUIMap.ViewGameScreenCapturePoint, BuildCapturePoint);
        library.AddElement<CapturePointUIProgressBar>(GUIMap.Widgets.ViewUICapturePoint.PathToTemplate, 44, 44, BuildPointBar);
    }

    static void BuildCommon(SceneObject screen, GuiViewGameScreenCommon view)
    {
        var button = screen.AddChild("Menu").Sized(60, 52).At(Alignment.UpperLeft, HudStyle.Margin, 10);
        button.Paint(HudStyle.Plate);
        // Invisible, and there to be pressed rather than seen. AddPatch would not do here, since
        // it turns CatchesPointer off.
        button.AddShape(HouseStyle.Thumb, HouseStyle.Thumb, Color.Clear);
        button.AddIcon("hud/menu", 30);
        view.ButtonMenu = button.BecomeButton();
        view.ButtonMenu.Key = Key.Escape;
    }

    /// <summary>Adds both kill feeds, and returns the object whose children can be bound to component keys.</summary>
    static SceneObject AddFeeds<TModel>(GuiViewModeScreen<TModel> view)
        where TModel : GuiModelModeScreen
    {
        view.KillingBoard = KillFeedTemplates.AddCommonFeed(view.Object);
        view.KillingBoardBelowCrosshair = KillFeedTemplates.AddOwnFeed(view.Object);
        // The feeds sit directly on the view's object, while widgets with component keys go under
        // this part, which the view holds as Components.
        view.Components = view.Object.AddPart("Components");
        return view.Components.Object;
    }

    static void BuildTeamFight(GuiViewGameScreenTeamFight view)
    {
        var screen = AddFeeds(view);
        AddScores(screen);
        view.HealthPanel = AddHealth(screen);
        // The two notices share this row but have separate visibility keys, so one, both or
        // neither can show.
        var row = screen.AddRow(40, HouseStyle.Tight, Alignment.UpperCenter).At(Alignment.UpperCenter, 0, ModeRowTop);
        var blood = row.AddPlate(40, HudStyle.Danger.Fade(0.8f)).SeenIf(BattleScreenKeys.BloodBattle);
        blood.AddIcon("hud/deaths", 24);
        blood.AddText("key_battle_blood_battle", TextStyle.Title).OfSize(22);
        var lastChance = row.AddPlate(40, HudStyle.Plate).SeenIf(BattleScreenKeys.LastChanceVisibility);
        lastChance.AddText("key_battle_last_chance", TextStyle.Title).OfSize(22).ColoredBy(BattleScreenKeys.ColorLastChance);
        // The fixed box keeps the plate from changing its width while the number counts.
        lastChance
            .AddText(TextStyle.Title)
            .OfSize(30)
            .Boxed(34, 40)
            .Shows(BattleScreenKeys.LastChanceText)
            .PunchedOn(BattleScreenKeys.PunchTimer);
    }

    static void BuildCapturePoint(SceneObject screen, GUIViewGameScreenCapturePoint view)
    {
        var components = AddFeeds(view);
        AddScores(components);
        view.HealthPanel = AddHealth(components);
        // Empty when built, as the number of points is known only from the model's CapturePoints.
        // It hangs on the screen itself because it has no component key.
        view.CapturePointPivot = screen.AddRow(44, HouseStyle.Tight, Alignment.UpperCenter).At(Alignment.UpperCenter, 0, ModeRowTop);
    }

    static void BuildPointBar(SceneObject chip)
    {
        // Relies on AddElement having put the view on the chip before it calls this builder.
        var view = chip.Get<CapturePointUIProgressBar>()!;
        (view.FillTeamOwner, view.FillTeamCaptured, view.Label) = AddPointSign(chip, 44);
    }

    /// <summary>A disc in the owner's colour with the point's letter, inside a ring that the capturing team fills.</summary>
    public static (Image Owner, Image Progress, Label Name) AddPointSign(SceneObject under, float size)
    {
        // The parts are stacked from back to front. At size 44 the owner's disc is about 28 wide,
        // which leaves almost 8 on each side for the ring, and the letter's box is about 25 wide,
        // so it stays within the disc.
        under.AddDisc(size, HudStyle.Plate);
        // Disc and ring start white; for a chip, CapturePointUIProgressBar then sets the team
        // colours.
        var owner = under.AddDisc(size * 0.64f, Color.White);
        var progress = under.AddRing(size, Color.White);
        var name = under.AddText(TextStyle.Heading).OfSize(size * 0.46f).Colored(HouseStyle.Window).Boxed(size * 0.56f, size);
        return (owner, progress, name);
    }

    static void BuildZombieEscape(GuiViewGameScreenZombieEscape view)
    {
        var screen = AddFeeds(view);
        var preparation = screen.AddPatch(440, 80, HudStyle.Plate, HouseStyle.Corners()).At(Alignment.UpperCenter, 0, 10).Object;
        preparation.SeenIf(BattleScreenKeys.VisibilityProgress);
        preparation.AddText("key_battle_preparing", TextStyle.Title).OfSize(24).At(Alignment.UpperCenter, 0, 12);
        var bar = preparation.AddBar(392, 12).At(Alignment.LowerCenter, 0, 16).FilledBy(BattleScreenKeys.Progress);
        bar.Color = HouseStyle.Accent;
        // The patch already lets pointers through; the group extends this to the texts and the bar
        // inside it.
        preparation.Add<Group>().BlocksPointer = false;

        var countDown = screen.AddChild("CountDown").At(Alignment.UpperCenter, 0, 24).SeenIf(BattleScreenKeys.CountDownActive);
        countDown.AddText("key_battle_starts_in", TextStyle.Title).OfSize(30).Outlined().At(Alignment.UpperCenter);
        countDown
            .AddText(TextStyle.Display)
            .Colored(HouseStyle.Accent)
            .Outlined()
            .At(Alignment.MiddleCenter, 0, -40)
            .Shows(BattleScreenKeys.CountDownText)
            .PunchedOn(BattleScreenKeys.PunchTimer);

        // This mode shows no health, so the plate with the nickname takes the role of the
        // HealthPanel.
        var nick = screen.AddPlate(36, HudStyle.Plate);
        view.HealthPanel = nick.Rectangle;
        nick.AddNickname(360).OfSize(20).Shows(BattleScreenKeys.CharacterNick);
    }

    static void AddScores(SceneObject screen)
    {
        var timer = screen
            .AddPatch(104, 50, HudStyle.Plate.Fade(0.85f), new Corners(4, 4, Corner.Cut(14), Corner.Cut(14)))
            .At(Alignment.UpperCenter, 0, 10);
        timer.Object.AddText(TextStyle.Heading).Boxed(92, 50).Shows(BattleScreenKeys.MatchTimer);
        AddTeamScore(screen, BattleScreenKeys.MyTeamHp, HudStyle.Own, isLeft: true);
        AddTeamScore(screen, BattleScreenKeys.EnemyTeamHp, HudStyle.Enemy, isLeft: false);
    }

    // In a corner, where it covers neither the hands nor the gun.
    static Rectangle AddHealth(SceneObject screen)
    {
        var health = screen.AddPatch(240, InventoryTemplates.SlotHeight, HudStyle.Plate, HouseStyle.Corners()).Object;
        health.AddNickname(230, TextStyle.Heading).OfSize(18).At(Alignment.UpperLeft, 5, 6).Shows(BattleScreenKeys.CharacterNick);
        // Along the lower edge the icon spans 5 to 29, the number 35 to 97 and the bar 100 to 232
        // of the 240 available, so widening one means moving the next.
        health.AddIcon("hud/health", 24, HouseStyle.Good).At(Alignment.LowerLeft, 5, 12);
        var number = health.AddText(TextStyle.Title).OfSize(34).Boxed(62, 48, Alignment.MiddleLeft).At(Alignment.LowerLeft, 35);
        var bar = health.AddProgressBar(132, 14, HouseStyle.Good, out _).At(Alignment.LowerLeft, 100, 17);
        ShowOn(bar, number, BattleScreenKeys.CharacterHp);
        return health.Rectangle;
    }

    // Both bars drain towards the timer.
    static void AddTeamScore(SceneObject screen, string key, Color color, bool isLeft)
    {
        // The side that faces the timer. Number and bar are placed from it, so the two plates
        // mirror each other.
        var inner = isLeft ? Alignment.MiddleRight : Alignment.MiddleLeft;
        // The timer reaches 52 to each side of the centre. A plate 236 wide at 174 starts at 56,
        // which leaves a gap of 4; change these widths together.
        var plate = screen.AddPatch(236, 38, HudStyle.Plate, new Corners(4)).At(Alignment.UpperCenter, isLeft ? -174 : 174, 10).Object;
        var number = plate.AddText(TextStyle.Heading).OfSize(28).Colored(color).Boxed(60, 38).At(inner, 4);
        // The number ends at 4 + 60 = 64, and the bar runs from 66 to 224 within the plate's 236.
        var bar = plate.AddProgressBar(158, 14, color, out _).At(inner, 66);
        // AddProgressBar pins the filled part to the left end, which is the timer's side only on
        // the right plate, so the left one has to run the other way.
        bar.Inverted = isLeft;
        ShowOn(bar, number, key);
    }

    /// <summary>
    /// Binds one key to both widgets: the DigitalProgressBar added to the bar's object holds the
    /// bar and the label, so a single component value drives the two. The label gets the current
    /// value without the maximum.
    /// </summary>
    static void ShowOn(ProgressBar bar, Label number, string key) =>
        bar.Bind<GuiViewComponentDigitalProgressbar>(
            key,
            component =>
                component.ProgressBar = bar.Object.Add<DigitalProgressBar>(digital =>
                {
                    digital.Label = number;
                    digital.ProgressBar = bar;
                    digital.VisibleMaxValue = false;
                })
        );
}
