/*
 * Plays a fixed series of battle screens fed with made-up models, without a match behind them.
 * AddSteps registers the series, and its lambdas run later in the order given there. Each Page
 * closes what Show opened before it, while a Step adds to what is there. The order matters:
 * FillFeeds leaves a kill board in _ownKills, and Die uses it while the team fight is still open.
 */
namespace Game.DevTools;

/// <summary>The screens of all modes, the menu and the spawn screens, with the longest names and everything switched on.</summary>
sealed class BattleScreensScene : HudScene
{
    GUIModelKillingBoard _ownKills = null!;

    protected override void AddSteps()
    {
        // Keeps the latest value of IntentUiVisible, so a false that comes after a true would make
        // the last check fail.
        var isLongTapRaised = false;
        // Opened with Hud.Open and not with Show, so it is missing from the list that Page closes
        // and stays through the pages.
        var common = Hud.Open<GuiControllerGameScreenCommon>(GUIMap.ViewGameScreenCommon);
        common.ViewModel.IntentUiVisible.AddSubscription((_, args) => isLongTapRaised = args.value);
        Page(
            "The begin screen with presets",
            () => FillPresets(Show<GuiControllerBeginBattleScreen>(GUIMap.ViewBeginBattleScreen).ControllerSelectPresets)
        );
        Page("A team fight at its end", ShowTeamFight, 0.9f);
        // A Step and not a Page, because the team fight has to stay open: Die clears one of its
        // boards.
        Step("Die", Die, 0.4f);
        Step("The server is silent", () => Show(GuiControllerNetworkWidget.Open(Gui.GuiManager)), 0.4f);
        Page("Capture points", ShowCapturePoints);
        Step(
            "The menu",
            () => Show<GuiControllerDialogMenuBattle>(GUIMap.ViewDialogBattleMenu, ShowDialogOptions.DefaultDialogOption),
            0.4f
        );
        Page("A zombie escape prepares", () => ShowZombieEscape(isCounting: false), 0.9f);
        Page("It counts down", () => ShowZombieEscape(isCounting: true), 0.9f);
        Page("Two buttons and a bar in the world", ShowUnusedPieces);
        Check("The long tap has been raised", () => isLongTapRaised, 3);
    }

    static void FillPresets(GuiControllerSelectPresets presets)
    {
        presets.AddPreset("presset_0", "Assault");
        presets.AddPreset("presset_1", "Marksman");
        presets.SelectPreset("presset_0");
        foreach (var item in new[] { "Def_Weapon_Separator", "Def_Weapon_Hawk", "Def_Weapon_Splitter", "Def_Weapon_Grenade_Common", null })
            presets.AddInventoryItem(new ModelSlot { content = { Value = item } });
    }

    void FillFeeds(GuiModelModeScreen screen)
    {
        // Counts down, so kill 0, the player's own, is dispatched last, after kill 1 in which the
        // player dies.
        for (var i = 3; i >= 0; i--)
            screen.KillingBoardModel.OnKill.Dispatch(this, new(HudStage.CreateKill(i)));
        _ownKills = screen.KillingBoardBelowCrosshairModel;
        _ownKills.OnKill.Dispatch(this, new(HudStage.CreateKill(0)));
    }

    /// <summary>
    /// Gives the screen a character with a base health of 200, a nickname and kills. The team fight
    /// passes 34, and 34 / 200 = 0.17 is the power that it gives the low health screen; the capture
    /// points pass the full 200.
    /// </summary>
    void Fill<TModel>(GuiControllerTeamsScreen<TModel> screen, ushort health)
        where TModel : GuiModelModeScreen, new()
    {
        var character = new ModelCharacter();
        character.Attributes.HealthBasedAttribute.Value.Value = 200;
        character.Health = health;
        screen.SetCharacter(character);
        screen.SetNick(HudStage.WideNick);
        FillFeeds(screen.ViewModel);
    }

    void ShowTeamFight()
    {
        Show<GuiControllerLowHpScreen>(GUIMap.ViewLowHpScreen).SetPower(0.17f);
        var match = new ModelMatchTeamFight
        {
            TeamFirstHealth = { Value = 17 },
            Timer = { Value = 42 },
            BloodBattle = { Value = true },
            LastChance = { Value = true },
        };
        var screen = Show<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight);
        screen.SetMatch(match, new DefinitionMatchTeamFight(), TeamNumber.First);
        // Set after SetMatch, unlike the values above, which the match holds already when the
        // screen receives it.
        match.ComebackTimer.Value = 4;
        Fill(screen, 34);
    }

    void Die()
    {
        _ownKills.OnClear.Dispatch(this, new());
        var screen = Show<GuiControllerDieBattleScreen>(GUIMap.ViewDieCharacterBattleScreen);
        screen.SetKiller(HudStage.WideNick);
        screen.SetRespawnTimer(4);
    }

    void ShowCapturePoints()
    {
        var match = new ModelMatchCapturePoint
        {
            TeamFirstHealth = { Value = 840 },
            TeamSecondHealth = { Value = 1000 },
            Timer = { Value = 605 },
        };
        var screen = Show<GUIControllerGameScreenCapturePoint>(GUIMap.ViewGameScreenCapturePoint);
        screen.SetMatch(match, new DefinitionMatchCapturePoint { teamHealthPoints = 1000 }, TeamNumber.First);
        // The three points differ in owner and progress: First holds A with 255, the most a byte
        // can hold; First captures B, whose owner is Default; and First captures C from Second.
        AddPoint("A", TeamNumber.First, TeamNumber.First, 255);
        AddPoint("B", TeamNumber.Default, TeamNumber.First, 100);
        AddPoint("C", TeamNumber.Second, TeamNumber.First, 60);
        Fill(screen, 200);
        // OpenControls has opened the screen already; this overload of Show just notes it, so that
        // the next page closes it.
        Show(Hud.OpenControls());
        Gui.Tap(Vector2.One);

        // The id is the code of the first letter, 65 for A, so the names must begin with different
        // letters to get different ids.
        void AddPoint(string name, TeamNumber owner, TeamNumber capturing, byte points) =>
            screen.CreateCapturePoint(
                new ModelCapturePoint
                {
                    ID = new ID(name[0]),
                    TeamOwner = { Value = owner },
                    TeamCaptured = { Value = capturing },
                    Points = { Value = points },
                },
                new DefinitionCapturePoint { Name = name }
            );
    }

    /// <summary>
    /// The flag picks one of two states: active progress with filled kill feeds, or the countdown
    /// widget without them. The values 0.6 and 3 are set in both, so the two switches decide what
    /// is active.
    /// </summary>
    void ShowZombieEscape(bool isCounting)
    {
        var screen = Show<GuiControllerGameScreenZombieEscape>(GUIMap.ViewGameScreenZombieEscape);
        screen.SetNick(HudStage.WideNick);
        screen.ChangeActiveProgress(!isCounting);
        screen.SetProgress(0.6f);
        screen.SetActiveCountDownWidget(isCounting);
        screen.SetCountDownValue(3);
        if (!isCounting)
            FillFeeds(screen.ViewModel);
    }

    void ShowUnusedPieces()
    {
        var buttons = Show<GuiControllerDoubleButtonDialog>(GUIMap.ViewDoubleButtonDialog, HudStyle.Overlay(UILayers.Dialog));
        buttons.SetLocalizeLeftButton("key_players");
        buttons.SetLocalizeRightButton("key_toLobby");
        var pivot = Object.AddChild("Pivot").Transform;
        pivot.Position = Camera.FromViewport(0.5f, 0.5f, 2);
        var bar = Show<GUIControllerProgressBar>(HudLayerTemplates.WorldProgressBar, ShowDialogOptions.Default3DLayerOption);
        bar.SetBillboardTarget(Camera);
        bar.SetPivot(pivot);
        bar.SetProgress(0.7f);
    }
}
