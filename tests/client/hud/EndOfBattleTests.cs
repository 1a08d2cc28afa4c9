/*
 * Drives the end of a battle through the player's eyes: the result dialog, the podium, the own
 * reward and the team table. Most tests join a `ClientStage`, bring the match to its end by
 * setting the server's timer to 1, or by short rules in the match played with fingers, and then
 * watch windows, camera or figures frame by frame. The tests of single steps instead build a step
 * on a `HudDesk` from a hand-made result, which `CreateContext` wraps, and `Adverts` takes the
 * place of the advertisement services.
 */
using Client.Views;
using EngineCore.Aggregators;
using Game.Views;
using Tests.ClientMatch;
using Tests.Gui;

namespace Tests.Hud;

public class EndOfBattleTests
{
    [Fact]
    public void AWholeMatchIsPlayedWithFingersAlone()
    {
        // A match time of 25 seconds lets the battle end by itself while the test plays, so no
        // timer is set by hand here.
        using var stage = ClientStage.Join(changeRules: rules =>
            ((DefinitionMatchTeamFight)rules.GetDefinitions(typeof(DefinitionMatchTeamFight))[0]).matchTimeSeconds = 25
        );
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewBeginBattleScreen));
        TapText("key_battle_start");
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewPlayerInputScreen));
        stage.Run(1);
        var me = stage.ServerCharacter;
        var start = me.Model.Position.Value;
        // A touch on the left dragged 100 pixels up walks forward, which raises Z; the next one,
        // further right and dragged 60 pixels left, turns the view towards negative X.
        Hold(new(200, 400), new(0, 100), 0.4);
        Assert.True(me.Model.Position.Value.Z > start.Z + 1);
        Hold(new(700, 500), new(-60, 0), 0.2);
        Assert.True(me.Model.LookDirection.Value.X < -0.05f);

        var enemy = stage.Server.AddPlayer(2, TeamNumber.Second);
        // Stands the enemy two units along the current line of sight, so that holding the fire
        // button is enough to hit him without aiming.
        enemy.Move(me.Model.Position.Value + 2 * me.Model.LookDirection.Value);
        stage.Run(0.5);
        Hold(Place(Find<GuiViewLayoutElement>(control => control.ID == "widgetFire")), Vector2.Zero, 2.5);
        Assert.False(enemy.Model.IsAlive);
        ScreenCheck.AssertComplete(stage.Gui);

        // Here the enemy is the first ID and the player the second, so the player dies and the
        // death screen opens with its respawn button.
        stage.GetOfServer<ManagerDamages>().TakeDamage(enemy.ID, me.ID, enemy.Model.CurrentWeaponID.Value, 1000);
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewDieCharacterBattleScreen));
        stage.Run(0.5);
        TapText("key_battle_respawn");
        stage.RunUntil(() => me.Model.IsAlive);

        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewDialogMatchResult), 60);
        ScreenCheck.AssertComplete(stage.Gui);
        // The menu button is still found while the result is open, but pressing it must not open
        // the battle menu over the result.
        Hold(Place(Find<GuiViewGameScreenCommon>(_ => true).ButtonMenu), Vector2.Zero, 0.05);
        Assert.False(stage.IsOpen(GUIMap.ViewDialogBattleMenu));
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewBestCharactersStep));
        stage.Run(2.5);
        ScreenCheck.AssertComplete(stage.Gui);
        var like = Find<Button>(button => button.Object.Name == "Like");
        Hold(Place(like), Vector2.Zero, 0.3);
        // The button must go out of use after one press, and the likes summed over all the rows
        // must then be exactly 1.
        stage.RunUntil(() => !like.IsUsable);
        Assert.Equal(1, stage.Get<ManagerNetworkModelMatchResult>().Players.Values.Sum(row => row.Likes.Value));

        TapText("key_next");
        ScreenCheck.AssertComplete(stage.Gui);
        TapText("key_back");
        // Going back from the next step must return to the podium, so two further taps are needed
        // to reach the lobby.
        Assert.True(stage.IsOpen(GUIMap.ViewBestCharactersStep));
        TapText("key_next");
        TapText("key_toLobby");
        stage.RunUntil(() => stage.IsOpen(GUIMap.DevelopMatchConfig));

        static Vector2 Place(Component piece) => piece.Rectangle.ToWorld(new Vector3(piece.Rectangle.Area.Center, 0)).AsVector2();

        T Find<T>(Predicate<T> matches)
            where T : class
        {
            List<T> found = [];
            stage.RunUntil(() =>
            {
                // The condition runs again on each poll, so the list is emptied first; otherwise
                // pieces from earlier frames would stay in it and could be returned.
                found.Clear();
                stage.World.FindAll(found);
                return found.Exists(matches);
            });
            // Takes the last match when several exist. The wait above ends only once a match is in
            // the list, which is why the result is taken as not null.
            return found.FindLast(matches)!;
        }

        void TapText(string key)
        {
            // Gives a newly opened window 0.3 seconds before the place of the text is read, since
            // `Hold` touches a fixed pixel and would miss a text that moves afterwards.
            stage.Run(0.3);
            Hold(Place(Find<TextLocalizer>(text => text.LocalizeKey == key)), Vector2.Zero, 0.05);
        }

        void Hold(Vector2 pixel, Vector2 drag, double seconds)
        {
            // Began and Moved are fed with no step between them, so the drag is there from the
            // start of the hold. With a zero drag this is a plain press. The final 0.2 seconds let
            // the release take effect before the caller looks at the outcome.
            stage.Feed.Touch(0, TouchPhase.Began, pixel);
            stage.Feed.Touch(0, TouchPhase.Moved, pixel + drag);
            stage.Run(seconds);
            stage.Feed.Touch(0, TouchPhase.Ended, pixel + drag);
            stage.Run(0.2);
        }
    }

    [Fact]
    public void WhoeverKeepsClickingOnNextEndsAtHisOwnResult()
    {
        using var stage = ClientStage.Join();
        stage.Play();
        // Leaves one unit on the server's match timer, so the match ends through its normal course
        // and the client passes through the usual windows.
        stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewBestCharactersStep));
        stage.Run(1);
        stage.Click("key_next");
        // Five more presses at half-second intervals go on after the first click on next. They
        // must not carry the player past his own result, which has to be open at the end.
        for (var click = 0; click < 5; click++)
        {
            stage.Run(0.5);
            stage.Press(Key.MouseLeft);
        }
        Assert.NotNull(stage.World.Find<GuiViewPostCombatMyStatOLD>());
    }

    [Fact]
    public void TheCameraFliesToThePodiumWithoutAStopOnItsWay()
    {
        using var stage = ClientStage.Join();
        stage.Play();
        stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewBestCharactersStep));
        var camera = stage.World.Find("PodiumCamera")!.Transform;
        List<float> steps = [];
        // Two seconds' worth of frames, whatever the frame length, with the distance the camera
        // travels in each one recorded.
        for (var frame = 0; frame < 2 / stage.FrameSeconds; frame++)
        {
            var before = camera.Position;
            stage.Step();
            steps.Add(Vector3.Distance(before, camera.Position));
        }

        Assert.InRange(steps.Sum(), 4, 10);
        // A frame may be slow while the flight speeds up or slows down, but not between two fast
        // ones. Each step must reach 80% of the smaller of the fastest step before it and the
        // fastest after it. Steps of 0.1, 0.02, 0.1 fail, as 0.02 is below 0.08; 0.02, 0.05, 0.1
        // pass, as the limit is only 0.016. The first and last frames are left out because one
        // side would be empty and `Max` would throw.
        for (var i = 1; i < steps.Count - 1; i++)
            Assert.True(steps[i] >= 0.8f * MathF.Min(steps[..i].Max(), steps[(i + 1)..].Max()), $"frame {i}");
    }

    [Fact]
    public void WhoIsDeadAtTheEndSeesTheResultFromAbove()
    {
        using var stage = ClientStage.Join();
        stage.Play();
        var me = stage.ServerCharacter;
        stage.Server.Kill(me, stage.Server.AddPlayer(2, TeamNumber.Second));
        stage.Run(4);
        // His head has fallen against a post.
        var post = stage.World.Create("Post");
        // The post is a level collider 10 units high at the head of the fallen character. The
        // camera must still end 3 to 5 units above him, with that obstacle around the head.
        post.Layer = PhysicsLayers.Level;
        post.Transform.Position = stage.Get<ManagerViewCharacters>().GetViewController(me.ID).ViewCharacter.PivotHead.Position;
        post.Add<BoxCollider>(box => box.Size = new(0.2f, 10, 0.2f));

        stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewDialogMatchResult));
        stage.Run(1);
        Assert.InRange(stage.Camera.Transform.Position.Y - me.Model.Position.Value.Y, 3, 5);
    }

    [Fact]
    public void TheViewOfTheKillerDoesNotJumpWhenTheMatchEnds()
    {
        using var stage = ClientStage.Join();
        stage.StandInYard();
        var killer = stage.Server.CreateCharacter(TeamNumber.Second, PlayedStage.Yard + new Vector3(2, 0, 0));
        stage.Run(0.5);
        stage.Server.Kill(stage.ServerCharacter, killer);
        // Lets the view of the killer run for 0.7 seconds first, so that the match ends while it
        // is in use.
        stage.Run(0.7);
        stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
        while (!stage.IsOpen(GUIMap.ViewDialogMatchResult))
            Step();
        // One more checked frame after the dialog has opened, because a jump may show only in the
        // frame that follows the change.
        Step();

        void Step()
        {
            var before = stage.Camera.Transform.Rotation;
            stage.Step();
            // Compares the camera's rotation just before and after a single frame, so a sudden
            // turn cannot hide in a longer run that ends at the right angle.
            Assert.InRange(Rotations.Angle(before, stage.Camera.Transform.Rotation), 0, 10);
        }
    }

    [Fact]
    public void WithoutAPodiumOrAnOwnRowThePlayerStillGetsOut()
    {
        using var stage = ClientStage.Join();
        stage.Play();
        stage.World.Find("Podium")!.Destroy();
        var isCompleted = false;
        // The result has no players, so the own row is missing as well as the podium destroyed
        // above. The visualizer must report both and still complete.
        var context = CreateContext(new ManagerNetworkModelMatchResult());
        stage
            .Get<ManagerVisualizerEndBattle>()
            .Start(ManagerVisualizerEndBattle.Variant1, context)
            .AddSubscription((_, _) => isCompleted = true);
        stage.RunUntil(() => isCompleted, 5);
        // `Assert.Collection` demands exactly these two errors in this order, so a further error
        // fails the test too. They are expected, hence the list is emptied before the stage is
        // disposed.
        Assert.Collection(
            stage.Errors,
            error => Assert.Contains("not found DemonstrationPlayersPositionsContainer", error.Message),
            error => Assert.Contains("Not found my ModelPostCombatReward", error.Message)
        );
        stage.Errors.Clear();
    }

    [Fact]
    public void OnThePodiumTheGunsThatThePlayerHasPutAwayAreSeen()
    {
        using var stage = ClientStage.Join();
        stage.StandInYard();
        // Taking the second weapon and then the first leaves the first in hand and the second put
        // away.
        stage.TakeWeapon(Key.Digit2);
        stage.TakeWeapon(Key.Digit1);
        var figures = stage.Scene!.ClientBattleManager!.Container.Make<PodiumFigures>();
        var stand = DemonstrationPlayersPositionsContainer.ChooseVariant(stage.World).PlacesSettings[0];
        var guns = new HashSet<string>();
        // A figure may hold either gun, so figures are made until both names have turned up; the
        // set ignores repeats. For each one, all renderers below the gun must share the figure's
        // layer, including those of the gun that was put away.
        while (guns.Count < 2)
        {
            var figure = figures.Add(stage.Character!, UnionType.Union, stand);
            var gun = figure.Object.GetBelow<ViewWeapon>()!;
            guns.Add(gun.Object.Name);
            List<Renderer> parts = [];
            gun.Object.GetAllBelow(parts);
            Assert.All(parts, part => Assert.Equal(figure.Object.Layer, part.Object.Layer));
            figures.Clear();
        }
    }

    /// <summary>
    /// The rows are: no video ready, nothing to gain, a video skipped, and a video watched to its
    /// end. Only the last two get an offer, and only the last one uses it up.
    /// </summary>
    [Theory]
    [InlineData(false, 100u, WatchAdResultType.Finished)]
    [InlineData(true, 0u, WatchAdResultType.Finished)]
    [InlineData(true, 100u, WatchAdResultType.Skip)]
    [InlineData(true, 100u, WatchAdResultType.Finished)]
    public void AVideoIsOfferedUntilItHasBeenWatchedToItsEnd(bool isReady, uint reward, WatchAdResultType outcome)
    {
        using var desk = new HudDesk();
        var result = new ManagerNetworkModelMatchResult();
        result.Players.Add(ClientStage.PlayerID, new() { PostCombatReward = new() { RewardTotal = reward } });
        var adverts = new Adverts { ReadyRewardedVideo = isReady };
        var container = desk.Desk.Stage.Container;
        var step = container.Make<EndBattleStepScreenPostCombatOLD>(
            CreateContext(result),
            adverts,
            adverts,
            container.Make<ProcessAggregator>(),
            new ManagerRenderTextures()
        );
        step.Enter();
        ScreenCheck.AssertComplete(desk.Desk.GuiManager);
        Assert.Equal(isReady && reward > 0, desk.Desk.Stage.IsSeen("Watch"));
        if (!isReady || reward == 0)
            return;

        desk.TapKey("key_video_offer_watch");
        desk.TapKey("key_next");
        // A second tap while the first video is still open must not start another one;
        // `Assert.Single` below checks this.
        desk.TapKey("key_video_offer_watch");
        // A match rewards the player with points and a chest, never with coins.
        Assert.True(desk.Desk.Stage.IsSeen("pts"));
        Assert.Null(desk.Desk.Stage.FindPicture("items/money_soft"));
        Assert.Single(adverts.Videos).Completed(outcome);
        desk.Desk.Step();
        var isWatched = outcome == WatchAdResultType.Finished;
        // 77 is the match ID from `CreateContext`. It is reported once for a finished video, and a
        // skipped one reports nothing.
        Assert.Equal(isWatched ? [77u] : [], adverts.Reports);
        Assert.Equal(isWatched, desk.Desk.Stage.IsSeen("Reward received"));
        step.Exit();
        desk.Desk.Step();
        Assert.Null(desk.Desk.World.Find<ChestOfferCameraRender>());
        // Entering the same step again shows whether it remembers the outcome: the offer returns
        // after a skipped video but not after a finished one.
        step.Enter();
        Assert.Equal(!isWatched, desk.Desk.Stage.IsSeen("Watch"));
    }

    [Fact]
    public void TheTeamStatsStepListsThePlayersAndPassesOnItsButtonsUntilItIsLeft()
    {
        using var desk = new HudDesk();
        // The expected time text is Russian, so the language is set before the step builds its
        // rows. 61 seconds must read as one minute and 01 second, with the seconds padded to two
        // digits.
        desk.Desk.Stage.Container.Resolve<ManagerLocalization>().SetCurrentLang(Language.Russian);
        var result = new ManagerNetworkModelMatchResult();
        result.Players.Add(ClientStage.PlayerID, new() { PlayerName = "Me", Team = TeamNumber.First });
        result.Players.Add(
            2,
            new()
            {
                CharacterID = new ID(2),
                PlayerName = "Rival",
                Team = TeamNumber.Second,
                TaskTime = 61,
            }
        );
        var step = new EndBattleStepTeamStats(CreateContext(result), desk.Desk.GuiManager);
        List<string> clicks = [];
        step.OnClickLeft.AddSubscription((_, _) => clicks.Add("left"));
        step.OnClickRight.AddSubscription((_, _) => clicks.Add("right"));

        step.Enter();
        Assert.Equal(["Me", "Rival"], desk.FindAll<GUIViewPostCombatPlayerItem>().Select(row => row.LabelPlayerName.Text));
        Assert.Equal("1м01с", desk.FindAll<GUIViewPostCombatPlayerItem>()[1].LabelTaskTime.Text);
        desk.TapKey("key_next");
        desk.TapKey("key_back");
        Assert.Equal(["right", "left"], clicks);
        step.Exit();
        // Leaving the step must take its rows off the screen, since `FindAll` returns what is
        // active there.
        Assert.Empty(desk.FindAll<GUIViewPostCombatPlayerItem>());
    }

    /// <summary>
    /// Describes the same player, team and match for each test, with only the result varying.
    /// `ManagerPlayerInput` is null, so code that is run with this context must not touch it.
    /// </summary>
    static EndBattleClientContextSimple CreateContext(ManagerNetworkModelMatchResult result) =>
        new()
        {
            ManagerMatchResult = result,
            MyTeam = TeamNumber.First,
            MyCharacterID = default,
            MatchType = Constants.Matches.TEAM_FIGHT,
            MyPlayerID = ClientStage.PlayerID,
            MatchID = 77,
            ManagerPlayerInput = null!,
        };

    /// <summary>
    /// Records what is asked of it and decides nothing: a video stays open until the test calls
    /// `Completed` on it. Members that throw mark calls these tests do not expect.
    /// </summary>
    sealed class Adverts : IAdvertisementManager, IAdvertisementApplicationLogic
    {
        public List<WatchAdProcess> Videos { get; } = [];
        public List<uint> Reports { get; } = [];
        public bool ReadyRewardedVideo { get; init; }
        public bool ReadyInterstitial => false;
        public AdvertisementConfig Config => throw new NotSupportedException();
        public DateTime TimeNeedShowVideo { get; set; }

        public IAdWatchProcess ShowRewardedVideo(string placement)
        {
            Videos.Add(new WatchAdProcess(false, true, placement));
            return Videos[^1];
        }

        public IAdWatchProcess ShowInterstitial(string placement) => throw new NotSupportedException();

        public T? GetPlacementController<T>()
            where T : class, IAdPlacementController => null;

        public void SendToServerVideoWatched(uint matchId) => Reports.Add(matchId);
    }
}
