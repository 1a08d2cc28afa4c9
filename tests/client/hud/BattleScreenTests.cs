/*
 * Checks the battle HUD without a match: each test opens screens on a HudDesk, feeds their
 * controllers by hand and reads the views found in the world. Stepping the desk lets layout,
 * animation and timers run, so measurements of size or position follow a Step. Where the window
 * size or the language matters from the start, it is set before the screen is opened.
 */
using Client.Views;
using Game.DevTools;
using Game.Sound;

namespace Tests.Hud;

public sealed class BattleScreenTests : IDisposable
{
    static readonly Vector2 _narrowest = new(1024, 768);

    readonly HudDesk _desk = new();

    HudStage Hud => _desk.Hud;

    public void Dispose() => _desk.Dispose();

    [Theory]
    [InlineData(ElementsOrientation.Right, true)]
    [InlineData(ElementsOrientation.Left, false)]
    public void TheHealthLeavesTheAmmunitionItsCorner(ElementsOrientation orientation, bool isLeft)
    {
        Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        // Changed while the screen is open, so the view has to follow the setting and not just
        // read it on opening.
        _desk.Controls.Orientation.Value = orientation;
        _desk.Desk.Step(0.1f);
        var view = Assert.Single(_desk.FindAll<GuiViewGameScreenTeamFight>());
        Assert.Equal(isLeft, view.HealthPanel!.Position.X < view.Transform.Position.X);
    }

    [Fact]
    public void TheKillFeedKeepsItsNewestRowsAndStartsEmptyNextTime()
    {
        var screen = Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        for (var i = 0; i < 6; i++)
            screen.CharacterDie(new GUIKillingInfo { KillerPlayer = { Name = $"{i}" } });
        _desk.Desk.Step(1);
        // Of six kills the newest four remain, with the latest on top.
        Assert.Equal(["5", "4", "3", "2"], _desk.FindAll<ViewKillingRowWithWeapon>().Select(row => row.LabelKiller.Text));
        screen.Close();

        screen = Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        screen.CharacterDie(HudStage.CreateKill(0));
        // A row is still fully opaque after 4.5 seconds and gone after 5.5. Assert.Single also
        // shows that the reopened screen kept no rows from before.
        _desk.Desk.Step(4.5f);
        Assert.Equal(1, Assert.Single(_desk.FindAll<ViewKillingInfoRow>()).Alpha);
        _desk.Desk.Step(1);
        Assert.Empty(_desk.FindAll<ViewKillingInfoRow>());
    }

    [Fact]
    public void NoScreenLetsANicknameChangeTheSizeOfLetters()
    {
        // If this tag were obeyed, one player could cover the screens of the others.
        const string Nick = "<size=900%>Giant";
        var screen = Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        var kill = new GUIKillingInfo { KillerPlayer = { Name = Nick }, DeadPlayer = { Name = Nick } };
        screen.SetNick(Nick);
        screen.CharacterDie(kill);
        screen.VisualizeCharacterDieBelowCrosshair(kill);
        Hud.Open<GUIControllerGameScreenCapturePoint>(GUIMap.ViewGameScreenCapturePoint).SetNick(Nick);
        Hud.Open<GuiControllerGameScreenZombieEscape>(GUIMap.ViewGameScreenZombieEscape).SetNick(Nick);
        Hud.Open<GuiControllerGameHud2D>(GUIMap.ViewGameHud2D).CreateCharacterHpBar(default).SetNick(Nick);
        Hud.Open<GUIControllerPostCombatScreen>(GUIMap.ViewPostCombatScreen)
            .Show([new() { PlayerName = Nick, Team = TeamNumber.First }], default, MatchResult.Win);
        var panels = Hud.Open<GuiControllerBestCharactersStep>(GUIMap.ViewBestCharactersStep).CharacterStatisticsComponent;
        var camera = AddCamera();
        // The same default ID is used for creating and for activating the panel, so it is this
        // panel that gets shown.
        panels.CreatePanel(default, Nick, camera.Transform, camera);
        panels.ChangeActivePanel(default, true);
        Hud.Open<GuiControllerDieBattleScreen>(GUIMap.ViewDieCharacterBattleScreen).SetKiller(Nick);

        var labels = _desk.FindAll<Label>().FindAll(label => label.Text.Contains(Nick));
        // The exact count keeps the next check honest: a label that vanished or altered the
        // nickname would otherwise go unnoticed. A new screen that shows nicknames should be added
        // here and counted.
        Assert.Equal(10, labels.Count);
        // Color tags alone may take effect; the size tag stays in the text as plain letters.
        Assert.All(labels, label => Assert.Equal(Markup.Color, label.Markup));
    }

    [Fact]
    public void TheNarrowestScreenShowsTheWidestNicknameWhole()
    {
        _desk.Screen.Size = _narrowest;
        var battle = Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        battle.SetNick(HudStage.WideNick);
        battle.CharacterDie(new GUIKillingInfo { KillerPlayer = { Name = HudStage.WideNick } });
        Hud.Open<GUIControllerPostCombatScreen>(GUIMap.ViewPostCombatScreen)
            .Show([new() { PlayerName = HudStage.WideNick, Team = TeamNumber.First }], default, MatchResult.Win);
        _desk.Desk.Step();

        var inFeed = _desk.FindAll<ViewKillingRowWithWeapon>().Single().LabelKiller.TextSize;
        var panel = _desk.FindAll<GuiViewGameScreenTeamFight>().Single().HealthPanel!.Object.Transform;
        // Several labels carry this nickname, so the one in the health panel is picked by its
        // parent.
        var inPanel = _desk.FindAll<Label>().Single(label => label.Text == HudStage.WideNick && label.Transform.Parent == panel);
        Assert.Equal(inFeed, inPanel.TextSize);
        // A shortened name would have the same height, but not the same width.
        var inList = _desk.FindAll<GUIViewPostCombatPlayerItem>().Single().LabelPlayerName.TextSize;
        // The list uses another letter size, so proportions are compared: 200 by 20 and 300 by 30
        // both give 10.
        Assert.Equal(inFeed.X / inFeed.Y, inList.X / inList.Y, 0.1f);
    }

    [Theory]
    [InlineData(Language.English)]
    [InlineData(Language.Russian)]
    public void TheKeyLegendFitsTheNarrowestScreen(Language language)
    {
        _desk.Screen.Size = _narrowest;
        _desk.Desk.Stage.Container.Resolve<ManagerLocalization>().SetCurrentLang(language);
        Hud.Open<GuiControllerBeginBattleScreen>(GUIMap.ViewBeginBattleScreen);
        _desk.Desk.Step();
        // The legend has no type of its own to search for; it is reached from the WASD caption,
        // two parents up. Changing that nesting breaks this lookup.
        var legend = _desk.FindAll<Label>().Single(label => label.Text == "WASD").Transform.Parent!.Parent!.Object.Rectangle;
        // The upper bound keeps a margin on both sides, and the lower one rules out a legend that
        // was never laid out.
        Assert.InRange(legend.Width, 700, Canvas.MinWidth - 2 * HudStyle.Margin);
    }

    /// <summary>
    /// The player is in the second team, so a lead of the first is the enemy's color and a lead of
    /// the second his own side's. A tie counts for the enemy.
    /// </summary>
    [Theory]
    [InlineData(0, 0, UnionType.Enemy)]
    [InlineData(5, 0, UnionType.Enemy)]
    [InlineData(0, 5, UnionType.Union)]
    public void TheLastChanceHasTheColorOfTheTeamThatIsAboutToWin(ushort first, ushort second, UnionType winner)
    {
        var screen = Hud.Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        var match = new ModelMatchTeamFight
        {
            TeamFirstHealth = { Value = first },
            TeamSecondHealth = { Value = second },
            LastChance = { Value = true },
        };
        // LastChance is already true here, so the screen must show the current value and not wait
        // for a change.
        screen.SetMatch(match, new DefinitionMatchTeamFight(), TeamNumber.Second);
        Assert.Equal(new ClientViewConfig().GetHudColor(winner), _desk.FindAll<Label>().Single(label => label.Text == "LAST CHANCE").Color);
    }

    [Fact]
    public void APointThatIsOwnedAlreadyShowsItsOwner()
    {
        var screen = Hud.Open<GUIControllerGameScreenCapturePoint>(GUIMap.ViewGameScreenCapturePoint);
        screen.SetMatch(new ModelMatchCapturePoint(), new DefinitionMatchCapturePoint(), TeamNumber.First);
        // Owner and points are set before the screen sees the point, so no change event will ever
        // announce them.
        screen.CreateCapturePoint(
            new ModelCapturePoint { TeamOwner = { Value = TeamNumber.Second }, Points = { Value = 51 } },
            new DefinitionCapturePoint()
        );
        var bar = _desk.FindAll<CapturePointUIProgressBar>().Single();
        Assert.Equal(new ClientViewConfig().GetHudColor(UnionType.Enemy), bar.FillTeamOwner.Color);
        // 51 points fill a fifth of the bar, as 51 / 255 does.
        Assert.Equal(0.2f, bar.FillTeamCaptured.Fill);
    }

    [Fact]
    public void TheScopeAndTheCharacterPanelsFollowTheSizeOfTheWindow()
    {
        var scope = Hud.Open<GuiControllerSniperAim>(GUIMap.ViewSniperAim);
        scope.SetAimRadius(0.25f);
        scope.SetProgress(1);
        var panel = Hud.Open<GuiControllerGameHud2D>(GUIMap.ViewGameHud2D).CreateCharacterHpBar(default);
        panel.SetGameCamera(AddCamera());
        panel.SetPivot(_desk.Desk.World.Create("Behind").Transform);
        _desk.Desk.Step();
        // The camera stands at z -10 and looks towards +Z, so this moves the pivot from in front
        // of it to behind it.
        panel.ViewModel.Pivot.Value!.Position = new Vector3(0, 0, -50);
        // Far larger than a usual window: a panel hidden by a fixed distance would still be in
        // view here. It must lie beyond the right edge, wherever that is.
        _desk.Screen.Size = new Vector2(12000, 9000);
        _desk.Desk.Step(0.04f);
        var material = _desk.FindAll<GuiComponentRoundSniperZoom>()[0].AimSprite.Material!;
        // Height by width: 9000 / 12000.
        Assert.Equal(0.75f, material.GetNumber(GuiComponentRoundSniperZoom.SIZE_Y));
        Assert.Equal(0.25f, material.GetNumber(GuiComponentRoundSniperZoom.AIM_RADIUS));
        Assert.True(_desk.FindAll<GuiViewCharacterInfoPanel>()[0].Transform.Position.X > 12000);

        _desk.Screen.Size = new Vector2(2520, 1080);
        _desk.Desk.Step(0.04f);
        // The material's radius is a share of the window's width. In a wide window the opening is
        // limited to what a 16:9 window of the same height would have: 1080 high gives 1920 wide,
        // and half of that is 960 pixels.
        var diameter = 2 * 2520 * material.GetNumber(GuiComponentRoundSniperZoom.AIM_RADIUS);
        Assert.Equal(0.5f * 1920, diameter, 0.1f);

        // The reticle's picture is slightly larger than the opening, in a window of any shape.
        _desk.Screen.Size = new Vector2(640, 900);
        _desk.Desk.Step(0.04f);
        var lens = _desk.FindAll<GuiComponentRoundSniperZoom>()[0].Lens;
        // In an upright window the height is the measure: 0.5 * 900 * 1.01 is 454.5 pixels. The
        // lens is measured in canvas units, so the scale factor turns its width into pixels.
        Assert.Equal(0.5f * 900 * 1.01f, lens.Width * lens.Canvas!.ScaleFactor, 0.1f);
    }

    /// <summary>
    /// From the camera at z -10, a point at 0 is ten units ahead and one at -20 ten units behind. A
    /// point behind still projects to a place on the screen, so the number has to be made
    /// transparent.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-20, 0)]
    public void ADamageNumberStandsOverItsPointUnlessThatIsBehindTheCamera(float z, float alpha)
    {
        var camera = AddCamera();
        var point = new Vector3(3, 1, z);
        var number = _desk.Desk.GuiManager.CreateWidget<WidgetFlyText>(GUIMap.Widgets.WidgetHpChangeFlyText);
        number.Transform.SetParent(_desk.Desk.Stage.Root.GetRoot(UILayers.Screen), keepWorld: false);
        number.Init(new ClientViewConfig().FlyTextHitTypeConfig[0], "12", point, camera);
        _desk.Desk.Step();
        // Compared in two dimensions, because the depth that ToScreen gives is no part of the
        // label's place.
        Assert.InRange(Vector2.Distance(camera.ToScreen(point).AsVector2(), number.Transform.Position.AsVector2()), 0, 0.1f);
        Assert.Equal(alpha, number.Label.Alpha);
    }

    [Fact]
    public void TheMenuChangesTheVolumeAtOnceAndStoresItOnClosing()
    {
        var menu = Hud.Open<GuiControllerDialogMenuBattle>(GUIMap.ViewDialogBattleMenu);
        var view = _desk.FindAll<GuiViewDialogMenuBattle>()[0];
        view.MusicSlider.Value = 0.25f;
        view.SoundSlider.Value = 0.75f;
        var sounds = SoundManager.Of(_desk.Desk.World)!;
        Assert.Equal((0.25f, 0.75f), (sounds.MusicVolume, sounds.SoundFXVolume));
        // The sliders have already changed the sound by now; the stored text is read after
        // closing.
        menu.Close();
        var stored = _desk.Desk.World.Host.Preferences.Get(ManagerSettings.SETTINGS_KEY, "");
        Assert.Contains("0.25", stored);
        Assert.Contains("0.75", stored);
    }

    [Fact]
    public void ThePresetSelectorCanBeFilledAgain()
    {
        var presets = Hud.Open<GuiControllerBeginBattleScreen>(GUIMap.ViewBeginBattleScreen).ControllerSelectPresets;
        presets.AddInventoryItem(new ModelSlot { content = { Value = "Def_Weapon_Hawk" } });
        Assert.True(_desk.Desk.Stage.IsSeen("Hawk"));
        presets.ClearInventoryItems();
        presets.AddInventoryItem(new ModelSlot { content = { Value = "defSkin1" } });
        Assert.False(_desk.Desk.Stage.IsSeen("Hawk"));
        // An item without a weapon to show appears as Empty, and the previous name must be gone.
        Assert.True(_desk.Desk.Stage.IsSeen("Empty"));

        presets.AddPreset("presset_0", "Assault");
        // Clears the tabs, so that the same preset key can be added again with another name.
        presets.InitPresetTabsContainer();
        Assert.False(_desk.Desk.Stage.IsSeen("Assault"));
        presets.AddPreset("presset_0", "Marksman");
        presets.SelectPreset("presset_0");
        Assert.True(_desk.Desk.Stage.IsSeen("Marksman"));
    }

    [Fact]
    public void TheTeamListsAreSplitAndSortedByKills()
    {
        var screen = Hud.Open<GUIControllerPostCombatScreen>(GUIMap.ViewPostCombatScreen);
        screen.Show(HudStage.CreateResults(), new ID(2), MatchResult.Draw);
        // Two lists follow each other, one per team, each sorted downwards: 18 to 4, then 16 to 2.
        // The order in which FindAll returns the rows is part of the check.
        Assert.Equal(
            ["18", "14", "13", "9", "4", "16", "11", "7", "6", "2"],
            _desk.FindAll<GUIViewPostCombatPlayerItem>().Select(row => row.LabelFragsCount.Text)
        );
        // No rows are expected for this player's ID, so the ones from the first Show must be
        // removed as well.
        screen.Show(HudStage.CreateResults(), new ID(99), MatchResult.Draw);
        Assert.Empty(_desk.FindAll<GUIViewPostCombatPlayerItem>());
    }

    [Fact]
    public void TheScreensThatNoMatchOpensHaveAllTheirKeys()
    {
        _desk.Desk.OpenChecked<GuiControllerDoubleButtonDialog>(
            GUIMap.ViewDoubleButtonDialog,
            dialog => dialog.SetLocalizeLeftButton("key_players")
        );
        _desk.Desk.OpenChecked<GuiControllerSplitterAim>(GUIMap.ViewSplitterAim, aim => aim.SetPower(2));
        _desk.Desk.OpenChecked<GuiControllerCustomizeControlDialog>(GUIMap.ViewCustomizeControlDialog);
    }

    /// <summary>
    /// Leaves the rotation alone, so the camera looks along +Z. The tests rely on that and on z -10
    /// to place points in front of it or behind it.
    /// </summary>
    Camera AddCamera()
    {
        var camera = _desk.Desk.World.Create("Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        return camera;
    }
}
