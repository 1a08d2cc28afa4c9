/*
 * Builds the result banner, the best players screen, the panel at a figure and the burst for
 * likes, and lends texts, colours and headings to the post-combat screens. Register hands the
 * build methods to the library, which the templates are later taken from by name. Most parts have
 * no view class of their own: they are bound by string keys to flags, texts and events of the
 * controllers, so a key must match on both sides. The best players screen creates its panels from
 * the panel template registered here.
 */
using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>The result banner and the screen around the podium.</summary>
static class ResultTemplates
{
    /// <summary>
    /// Shared by the panel, its head, the team marks and the row of columns, which have to stay
    /// equally wide.
    /// </summary>
    const float PanelWidth = 220;

    public static void Register(Library library)
    {
        library.AddScreen(GUIMap.ViewDialogMatchResult, BuildResult);
        library.AddScreen<GuiComponentedViewWithFactory>(GUIMap.ViewBestCharactersStep, BuildBestPlayers);
        // The best players screen asks its factory for this same path, so both places must name
        // the same template.
        library.AddElement(GUIMap.ViewCharacterMatchStatisticsStepBestCharacters.PathToTemplate, 0, 0, BuildPanel);
        library.AddTemplate(ComboLikeLogic.FX_NAME, BuildLikeBurst);
    }

    /// <summary>The word for a result, in its colour.</summary>
    public static Label AddResultWord(SceneObject under, MatchResult result, TextStyle style) =>
        under.AddText(GetTextKey(result), style).Colored(GetColor(result));

    /// <summary>
    /// Anything but a win or a defeat counts as a draw, here and in GetColor, so text and colour
    /// stay in step.
    /// </summary>
    public static string GetTextKey(MatchResult result) =>
        result switch
        {
            MatchResult.Win => "key_win",
            MatchResult.Defeat => "key_lose",
            _ => "key_draw",
        };

    /// <summary>A player's time on the points, in the player's language.</summary>
    public static string GetTaskTime(ModelPlayerEndBattle player, ManagerLocalization texts) =>
        Game.Utilities.Utils.TimeToMMSSFormat(
            player.TaskTime,
            texts.GetTranslate("key_time_minutes"),
            texts.GetTranslate("key_time_seconds")
        );

    /// <summary>The heading of a column of figures.</summary>
    public static Label AddHeading(SceneObject under, MatchContributionType type, float width) =>
        under.AddText(GetTextKey(type), TextStyle.Heading).OfSize(18).Boxed(width, 24);

    /// <summary>
    /// TaskTime has no case of its own and takes the default, as would any type added later.
    /// </summary>
    static string GetTextKey(MatchContributionType type) =>
        type switch
        {
            MatchContributionType.Damage => "key_postCombat_damage",
            MatchContributionType.Kills => "key_postCombat_kills",
            MatchContributionType.Deaths => "key_postCombat_deaths",
            _ => "key_postCombat_time",
        };

    static Color GetColor(MatchResult result) =>
        result switch
        {
            MatchResult.Win => HouseStyle.Accent,
            MatchResult.Defeat => HouseStyle.Bad,
            _ => HouseStyle.Ink,
        };

    static void BuildResult(SceneObject screen)
    {
        // A start scale of 1 keeps the band at its size while it appears, unlike the pages after
        // the match, which grow from 0.98.
        screen.Add<Appearing>().FromScale = 1;
        var band = screen.AddPatch(0, 180, HouseStyle.Panel).At(Alignment.MiddleCenter, 0, 70);
        band.LowerColor = HouseStyle.PanelLower;
        // The anchors run across the whole screen at half its height, so the width of 0 given
        // above means exactly as wide as the screen.
        band.Rectangle.AnchorMin = new(0, 0.5f);
        band.Rectangle.AnchorMax = new(1, 0.5f);
        AddBanner(band.Object, MatchResult.Win, GuiControllerMatchResultDialog.Keys.Win);
        AddBanner(band.Object, MatchResult.Defeat, GuiControllerMatchResultDialog.Keys.Defeat);
        AddBanner(band.Object, MatchResult.Draw, GuiControllerMatchResultDialog.Keys.Draw);
        // Only the two sounds for a result are kept from the battle music. Their names are the
        // ones SoundsOn asks for below, so the filter and those calls have to change together.
        var jingles = new SoundGroup(
            "result",
            [.. SoundRoot.LoadGroup(screen.World, "music", "battle").Where(sound => sound.Info.SoundName is "victory" or "defeat")]
        );
        screen.SoundsOn(GuiControllerMatchResultDialog.Keys.AudioWin, "victory", jingles);
        screen.SoundsOn(GuiControllerMatchResultDialog.Keys.AudioDefeat, "defeat", jingles);
    }

    static void AddBanner(SceneObject band, MatchResult result, string key)
    {
        // All three banners cover the same band, and each is seen only under its own flag.
        // ResultFlags sets one of them for a result and clears the others.
        var banner = band.AddCover($"{result}").SeenIf(key);
        // The band is 180 high, so an inset of 176 leaves a strip of 4: this one along the lower
        // edge, the next along the upper.
        banner.AddFill(GetColor(result)).Rectangle.Stretch(upper: 176);
        banner.AddFill(GetColor(result)).Rectangle.Stretch(lower: 176);
        // The glow has to give up its proportions to fill 900 by 180.
        banner.AddIcon("lobby/glow", 0, GetColor(result).Fade(0.3f)).Sized(900, 180).KeepsProportions = false;
        // The controller fires this event for each result, and the words of the hidden banners
        // listen to it too.
        AddResultWord(banner, result, TextStyle.Display).OfSize(112).PunchedOn(GuiControllerMatchResultDialog.Keys.Animation);
    }

    static void BuildBestPlayers(SceneObject screen, GuiComponentedViewWithFactory view)
    {
        screen.AddBackdrop();
        view.ViewFactory = screen.AddChild("Panels").Add<ViewFactoryForComponents>();
        screen.Bind<GuiViewComponentContainingInnerView>(
            GuiControllerBestCharactersStep.Keys.Statistics,
            panels =>
            {
                // The inner views are created by this factory, from the template named here, and
                // put under its own object. The factory therefore has to exist before the binding.
                panels.ViewFactory = view.ViewFactory;
                panels.Pivot = view.ViewFactory.Object;
                panels.ViewName = GUIMap.ViewCharacterMatchStatisticsStepBestCharacters.PathToTemplate;
            }
        );
        var title = screen.AddChild("Title").Sized(0, 60).At(Alignment.UpperCenter, 0, 10);
        // The three words share one place, and the flags of the step decide which is seen.
        AddResultWord(title, MatchResult.Win, TextStyle.Title).OfSize(52).Outlined().SeenIf(GuiControllerBestCharactersStep.Keys.Win);
        AddResultWord(title, MatchResult.Defeat, TextStyle.Title).OfSize(52).Outlined().SeenIf(GuiControllerBestCharactersStep.Keys.Defeat);
        AddResultWord(title, MatchResult.Draw, TextStyle.Title).OfSize(52).Outlined().SeenIf(GuiControllerBestCharactersStep.Keys.Draw);
        screen.AddText("key_best_players", TextStyle.Title).OfSize(24).Outlined().At(Alignment.UpperCenter, 0, 70);

        var track = screen.AddPatch(280, 6, HouseStyle.Sunken, new Corners(3)).At(Alignment.UpperCenter, 0, 106).Object;
        // The handle starts without a size, because the scroll bar lays it out along the track.
        var timer = track.Add<ScrollBar>(bar => bar.Handle = track.AddPatch(0, 0, HouseStyle.Ink, new Corners(3)).Rectangle);
        screen.Bind<GuiViewComponentScrollbarTimeCounting>(
            GuiControllerBestCharactersStep.Keys.Timer,
            counting =>
            {
                counting.Scrollbar = timer;
                counting.Inverse = true;
            }
        );
        // There is no step to go back to, so the template has no left button.
        screen
            .AddButton("key_next")
            .At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Wide)
            .Raises(GuiControllerBestCharactersStep.Keys.RightButton);
        screen.SoundsOn(GuiControllerBestCharactersStep.Keys.LikeSound, "like", HudTemplates.GetBattleSounds(screen.World.Resources));
    }

    /// <summary>A place that follows a point at some height above the figure's feet, and appears with its panel.</summary>
    static SceneObject AddAtFigure(SceneObject root, float height, Alignment alignment, Vector2 size)
    {
        // The anchor has no size, so the alignment alone decides on which side of the point the
        // place lies: LowerCenter puts it above the point, UpperCenter below.
        var anchor = root.AddChild("Anchor").Sized(0, 0);
        // The method runs twice for a panel and binds a second mover to the same key. Both follow
        // the same figure and differ only in their offset.
        root.Bind<GuiViewComponentViewportMover>(
            GuiControllerCharacterStatistics.Keys.ViewportMover,
            mover =>
            {
                mover.MoveTarget = anchor;
                mover.Offset = Vector3.UnitY * height;
            }
        );
        // The flag is put on the place and not on the anchor, which goes on following the figure
        // while the panel is hidden.
        var place = anchor.AddChild("Panel").Sized(size.X, size.Y).At(alignment).SeenIf(GuiControllerCharacterStatistics.Keys.IsActive);
        place.Add<Appearing>();
        return place;
    }

    static void BuildPanel(SceneObject root)
    {
        var panel = AddAtFigure(root, 2.05f, Alignment.LowerCenter, new Vector2(PanelWidth, 108));
        // The panel only shows figures, so it lets the pointer through to what lies behind it.
        panel.Paint(HouseStyle.Window).CatchesPointer = false;
        // A zombie escape has no columns, and the panel shrinks to the name.
        panel.Add<ColumnLayout>(layout =>
        {
            layout.Spacing = 0;
            layout.FitsChildren = true;
        });
        var head = panel.AddChild("Head").Sized(PanelWidth, 44);
        // The three marks lie on the same strip at the top of the head. The one for the player's
        // own character is added last, so it covers a team mark that is seen at the same time.
        AddTeamMark(head, HudStyle.Own, GuiControllerCharacterStatistics.Keys.MyTeam);
        AddTeamMark(head, HudStyle.Enemy, GuiControllerCharacterStatistics.Keys.EnemyTeam);
        AddTeamMark(head, HouseStyle.Accent, GuiControllerCharacterStatistics.Keys.MyCharacter);
        head.AddNickname(PanelWidth - 10, TextStyle.Heading)
            .OfSize(21)
            .At(Alignment.MiddleCenter, 0, -2)
            .Shows(GuiControllerCharacterStatistics.Keys.Name);

        // The plate is 28 high and moved up by 28, so it stands right on top of the head and takes
        // no room in the panel.
        var mvp = head.AddPlate(28, HouseStyle.Accent, 10)
            .At(Alignment.UpperCenter, 0, -28)
            .SeenIf(GuiControllerCharacterStatistics.Keys.Mvp);
        mvp.AddIcon("hud/mvp", 20, HouseStyle.OnAccent);
        mvp.AddText("key_mvp", TextStyle.Heading).OfSize(18).Colored(HouseStyle.OnAccent);

        var columns = panel
            .AddRow(62, 0, Alignment.UpperCenter)
            .Sized(PanelWidth, 62)
            .SeenIf(GuiControllerCharacterStatistics.Keys.HasColumns);
        // Builds a column for each type there is, and its flag decides whether it is seen. Three
        // columns of 68 take 204 of the panel's 220, while four would need 272, so no more than
        // three fit at once.
        foreach (var type in Enum.GetValues<MatchContributionType>())
        {
            var column = columns
                .AddChild($"{type}")
                .Sized(68, 56)
                .SeenIf(GuiControllerCharacterStatistics.Keys.GetContributionActiveComponentID(type));
            AddHeading(column, type, 62).OfSize(16).Colored(HouseStyle.Quiet).At(Alignment.UpperCenter, 0, 2);
            column
                .AddText(TextStyle.Heading)
                .OfSize(23)
                .Boxed(66, 30)
                .At(Alignment.LowerCenter)
                .Shows(GuiControllerCharacterStatistics.Keys.GetContributionValueComponentID(type));
        }
        // The button is not part of the panel: it hangs just below a point near the figure's feet,
        // while the panel stands above 2.05.
        AddLikeButton(AddAtFigure(root, 0.02f, Alignment.UpperCenter, new Vector2(112, 42)));
    }

    static void AddTeamMark(SceneObject panel, Color color, string key) =>
        panel.AddPatch(PanelWidth, 5, color).At(Alignment.UpperCenter).SeenIf(key);

    static void AddLikeButton(SceneObject place)
    {
        // The button needs two flags to be seen, this one and IsActive on its place, so it never
        // outlives the panel.
        var like = place.AddCover("Like").SeenIf(GuiControllerCharacterStatistics.Keys.HasLikes);
        like.Paint(HouseStyle.Raised).Outline = new Outline(HouseStyle.Line, 1.5f);
        like.AddShape(120, HouseStyle.Thumb, Color.Clear);
        like.AddIcon("hud/like", 28, HouseStyle.Accent).At(Alignment.MiddleCenter, -22);
        like.AddText(TextStyle.Heading)
            .OfSize(28)
            .At(Alignment.MiddleCenter, 20)
            .Shows(GuiControllerCharacterStatistics.Keys.LikeCount)
            .PunchedOn(GuiControllerCharacterStatistics.Keys.PunchLikeCount);
        // CanLike only decides whether the button can be used. The button and its count stay in
        // sight without it.
        like.BecomeButton()
            .Raises(GuiControllerCharacterStatistics.Keys.LikeButton)
            .UsableIf(GuiControllerCharacterStatistics.Keys.CanLike);
    }

    static void BuildLikeBurst(SceneObject root)
    {
        // Turns the burst's forward axis from the horizontal to straight up.
        root.Transform.Forward = Vector3.UnitY;
        root.Add<ParticleEmitter>(burst =>
        {
            burst.Material = new Material(Material.Unlit)
            {
                Blend = Blend.Clear,
                IsTwoSided = true,
                MainTexture = root.World.Resources.Load<Sprite>("pictures/effects/likeBurst")?.Texture,
            };
            // A run gives about 0.6 * 30 = 18 particles besides the 8 of the burst, 26 in all. The
            // last is born at 0.6 seconds and lives for 1.5 at most, so the effect is over after
            // about 2.1 seconds.
            burst.Duration = 0.6f;
            burst.Rate = 30;
            burst.Burst = 8;
            burst.Life = new Vector2(1, 1.5f);
            burst.Speed = new Vector2(2, 3.5f);
            burst.Size = new Vector2(0.25f, 0.5f);
            burst.Radius = 0.5f;
            burst.Drag = 1;
            // Fades to nothing over a particle's life, so that none vanishes abruptly.
            burst.Colors = new Gradient(HouseStyle.Accent, HouseStyle.Accent.Fade(0));
        });
    }
}
