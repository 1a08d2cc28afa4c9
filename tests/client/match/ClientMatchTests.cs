/*
 * Plays whole matches on a ClientStage, which couples a client with a server and feeds it keys,
 * mouse and frames. Tests act through input or directly on the server's models, wait with RunUntil
 * for a screen or state, and then compare what the client shows with what the server holds. Most
 * end back at the match setup, where only DevelopMatchConfig may be open. FrameSeconds sets how
 * finely time is cut, and Network.Loss = 1 stands for a dead line. PlayOnce is the single round
 * that the leak test repeats.
 */
using Client.Views;
using Game.DevTools;
using Game.Views;

namespace Tests.ClientMatch;

/// <summary>Whole matches through the full client.</summary>
public class ClientMatchTests
{
    [Fact]
    public void APlayerStartsWalksKillsDiesComesBackAndLeaves()
    {
        using var stage = ClientStage.Join();
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewBeginBattleScreen));
        stage.Run(0.5);
        Assert.False(stage.World.Input.CursorCaptured);
        Assert.Equal(CameraState.DollyTrack, stage.Get<CameraController>().State.Value);
        stage.Click("key_battle_start");
        stage.RunUntil(() => stage.World.Input.CursorCaptured);
        Assert.False(stage.IsOpen(GUIMap.ViewBeginBattleScreen));

        stage.StandInYard();
        stage.Hold(Key.W, 0.4);
        stage.Run(0.5);
        var walked = stage.ServerCharacter.Model.Position.Value - PlayedStage.Yard;
        // Distance divided by speed gives the seconds he walked, so 0.4 s of holding the key may
        // come out 0.06 s off either way.
        Assert.InRange(walked.X / stage.ServerCharacter.Definition.speed, 0.34f, 0.46f);
        Assert.InRange(walked.Z, -0.1f, 0.1f);

        var enemy = stage.AddTarget();
        stage.Turn(0, -8);
        stage.Feed.Set(Key.MouseLeft, true);
        stage.RunUntil(() => !enemy.Model.IsAlive, 3);
        stage.Feed.Set(Key.MouseLeft, false);

        // The killer appears 4 m from the yard on the side away from the walk along positive x,
        // and Kill makes the death independent of anybody's aim.
        var killer = stage.Server.CreateCharacter(TeamNumber.Second, PlayedStage.Yard - new Vector3(4, 0, 0));
        stage.Run(0.5);
        stage.Server.Kill(stage.ServerCharacter, killer);
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewDieCharacterBattleScreen));
        Assert.False(stage.World.Input.CursorCaptured);
        Assert.Null(stage.Rig);
        stage.Run(6.5);
        Assert.Equal("Taken out by Somebody", stage.World.Find<GuiViewDieBattleScreen>()!.Headline.Text);
        var killersEyes = stage.Get<ManagerViewCharacters>().GetViewController(killer.ID).CharSettings.PivotShoot.Position;
        // The middle of the viewport is (0.5, 0.5), so the killer's eyes must be within a
        // hundredth of it.
        Assert.InRange(Vector2.Distance(stage.Camera.ToViewport(killersEyes).AsVector2(), new(0.5f)), 0, 0.01f);
        var watching = stage.Camera.Transform.Position;
        Assert.InRange(Vector3.Distance(watching, killersEyes), 1, 3.5f);
        // The killer now looks straight down, and the exact comparison of positions shows that the
        // death camera does not follow his gaze.
        killer.SetLookDirection(-Vector3.UnitY);
        stage.Run(0.5);
        Assert.Equal(watching, stage.Camera.Transform.Position);

        stage.Press(Key.Space);
        // Rig was null while he was dead, so its return marks the new life. The camera is compared
        // with the server's character only after another half second.
        stage.RunUntil(() => stage.Rig is not null);
        stage.Run(0.5);
        Assert.InRange(
            Vector3.Distance(stage.Camera.Transform.Position, stage.ServerCharacter.CharacterSceneObjectsSettings.PivotShoot.Position),
            0,
            0.2f
        );

        // Who gives up a match that stands still leaves the notice of the lost connection behind, too.
        stage.Network.Loss = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewNetworkWidget));
        stage.Press(Key.Escape);
        stage.Run(0.5);
        stage.Click("key_battle_leave");
        stage.WaitForSetup();
        Assert.Equal([GUIMap.DevelopMatchConfig], stage.Screens);
        Assert.False(stage.World.Input.CursorCaptured);
    }

    [Fact]
    public void APlayerWhoSitsInTheMenuUntilABrainTakesOverGetsHisCharacterBack()
    {
        using var stage = ClientStage.Join().StandInYard();
        var brains = stage.GetOfServer<ManagerAI>();
        var character = stage.ServerCharacter;
        stage.Press(Key.Escape);
        // The brain has to be in control before the mouse moves, or the next check would prove
        // nothing. Turning while the menu is open must not take the character back.
        stage.RunUntil(() => brains.IsControlledCharacterAI(character.ID));
        stage.Run(2);
        stage.Turn(10, 0);
        stage.Run(0.5);
        Assert.True(brains.IsControlledCharacterAI(character.ID));

        stage.Press(Key.Escape);
        stage.Turn(10, 0);
        stage.Run(0.5);
        // Turns by whatever is missing to a yaw of 90, which faces positive x: from a yaw of 30
        // that is 60 more. The distance below is measured along x only, so another direction would
        // spoil it.
        stage.Turn(90 - Rotations.ToEuler(stage.Camera.Transform.Rotation).Y, 0);
        // The brain may have walked him elsewhere, so he is put back to where the measurement
        // starts.
        character.Move(PlayedStage.Yard);
        stage.Run(0.5);
        stage.Hold(Key.W, 0.6);
        stage.Run(0.5);
        Assert.InRange((character.Model.Position.Value.X - PlayedStage.Yard.X) / character.Definition.speed, 0.52f, 0.68f);
        // Also compares the client's own figure with the server's, since the two could have
        // drifted apart while the brain steered.
        Assert.InRange(Vector3.Distance(stage.Rig!.Transform.Position, character.Model.Position.Value), 0, 0.2f);
    }

    [Fact]
    public void APlayerWhoTurnsIntoAZombieAttacksAndBelongsToTheOtherSide()
    {
        using var stage = ClientStage.Join(Constants.Matches.ZOMBIE_ESCAPE);
        var match = stage.Get<ManagerClientMatchZombieEscape>();
        stage.RunUntil(() => stage.Rig is not null);
        // A second human joins the first team, so somebody is left to attack after the player has
        // turned.
        var human = stage.Server.CreateCharacter(TeamNumber.First, stage.ServerCharacter.Model.Position.Value);
        stage.RunUntil(() => match.CurrentStateName == nameof(MatchState.Battle));

        // The player is named as his own killer. His death is what turns him into a zombie of the
        // second team.
        stage.Server.Kill(stage.ServerCharacter, stage.ServerCharacter);
        stage.RunUntil(() => match.MyCharacter is ClientControllerZombie);
        Assert.Equal(TeamNumber.Second, stage.Get<ManagerViewCharacters>().MainPlayerTeam.Value);
        stage.Run(1);
        stage.Press(Key.U);
        Assert.Null(stage.Rig);
        Assert.Equal(CameraState.Watch3DView, stage.Get<CameraController>().State.Value);

        stage.Turn(0, -10);
        human.Move(stage.ServerCharacter.Model.Position.Value + Vector3.UnitZ * 1.2f);
        stage.Run(0.5);
        // Standing next to the zombie for half a second costs no health, so the losses below come
        // from the clicks.
        Assert.Equal(human.Model.MaxHealth, human.Model.Health);

        // A frame now lasts about 4 ms, and each of three short clicks still has to hurt. The 0.8
        // s after a click leave time for its blow to land before the next health is read.
        stage.FrameSeconds = 1 / 240.0;
        for (var click = 0; click < 3; click++)
        {
            var health = human.Model.Health;
            stage.Press(Key.MouseLeft);
            stage.Run(0.8);
            Assert.True(human.Model.Health < health);
        }

        stage.FrameSeconds = 1 / 60.0;
        // Here the button stays down instead, and the attacks have to repeat by themselves until
        // the battle ends.
        stage.Feed.Set(Key.MouseLeft, true);
        stage.RunUntil(() => match.CurrentStateName == nameof(MatchState.EndBattle), 10);
        Assert.Equal(TeamNumber.Second, match.MyCharacter!.Model.Team.Value);
        Assert.False(stage.World.Input.CursorCaptured);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AClientWithoutItsOwnViewWaitsForOneAndStillFollowsTheMatch(bool viewComes)
    {
        using var stage = ClientStage.Join();
        var soldier = (DefinitionCharacter)stage.Get<IDefinitionHolder>()[Constants.Definitions.DEF_CHARACTER];
        // Remembered so that the case in which a view comes can put it back. The template is
        // removed before Play, so the first character already finds none.
        var template = soldier.ViewTemplate;
        soldier.ViewTemplate = null;
        stage.Play();
        stage.Run(0.5);
        Assert.Null(stage.Rig);
        // Assert.Single also makes sure that the lacking template is reported once and not in each
        // frame.
        Assert.Contains("no template", Assert.Single(stage.Errors).Message);
        stage.Errors.Clear();

        if (viewComes)
        {
            // Restoring the template does not help the character that is already there, so the
            // server gives the player a new one, whose view can be built.
            soldier.ViewTemplate = template;
            stage
                .GetOfServer<ManagerControllerRoles>()
                .GetRoleByPlayerID(ClientStage.PlayerID)!
                .SetCharacter(stage.AddTarget(TeamNumber.First));
            stage.RunUntil(() => stage.Rig is not null, 2);
        }
        else
        {
            // Nearly runs out the match clock. The client has to reach the setup again although it
            // never had a view.
            stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
            stage.WaitForSetup();
        }
    }

    [Fact]
    public void AtTheEndTheResultIsShownAndTheClosedRoomIsNoError()
    {
        using var stage = ClientStage.Join().StandInYard();
        stage.FrameSeconds = 0.05;
        stage.Press(Key.Escape);
        stage.Run(0.5);
        // Opens the dialog for the controls, so the match ends while two layers of menus lie over
        // it.
        stage.Click("key_contol_settings_control");
        stage.GetOfServer<ManagerNetworkModelsMatchTeamFight>().Model.Timer.Value = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewDialogMatchResult));
        // The end of the match closes that dialog without the player's doing, and the settings
        // must hold a layout nevertheless.
        Assert.False(stage.IsOpen(GUIMap.ViewCustomizeControlDialog));
        Assert.NotNull(stage.Settings.Layout.Value);
        Assert.Null(stage.Rig);
        Assert.False(stage.IsOpen(GUIMap.ViewGameScreenTeamFight));

        // Loss starts only after the client has shut its connection down. In a running match the
        // notice would come after about 2 s, so 30 s of silence show that it no longer watches the
        // line.
        stage.RunUntil(() => stage.Get<ClientLogicNetwork>().IsShutdown.Value);
        stage.Network.Loss = 1;
        stage.Run(30);
        Assert.False(stage.IsOpen(GUIMap.ViewNetworkWidget));
        stage.Click("key_next");
        stage.Run(1);
        stage.Click("key_toLobby");
        stage.WaitForSetup();
        Assert.Equal([GUIMap.DevelopMatchConfig], stage.Screens);
    }

    [Fact]
    public void ALostConnectionEndsInADialogThatLeadsOut()
    {
        using var stage = ClientStage.Join().StandInYard();
        stage.Network.Loss = 1;
        stage.FrameSeconds = 0.1;
        // The notice is due about 2 s after the line dies: not within 1.9 s, but within the 0.3 s
        // that follow. Frames of 0.1 s leave room for one or two more.
        stage.Run(1.9);
        Assert.False(stage.IsOpen(GUIMap.ViewNetworkWidget));
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewNetworkWidget), 0.3);
        stage.Network.Loss = 0;
        // The client asks for the whole state 3 s after the last snapshot, and each frame takes 0.1 s.
        stage.RunUntil(() => !stage.IsOpen(GUIMap.ViewNetworkWidget), 1.2);

        // The second outage lasts, so the notice has to give way to the error dialog. That one
        // needs the cursor, because its button is the way out.
        stage.Network.Loss = 1;
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewErrorDialog), 90);
        stage.Run(0.5);
        Assert.False(stage.IsOpen(GUIMap.ViewNetworkWidget));
        Assert.False(stage.World.Input.CursorCaptured);
        stage.Click("key_to_lobby");
        stage.WaitForSetup();
        Assert.Equal([GUIMap.DevelopMatchConfig], stage.Screens);
    }

    [Theory]
    [InlineData("nobody answers", 0)]
    [InlineData("unknown map", 1)]
    [InlineData("unknown mode", 1)]
    public void AFailedEntryLeadsBackAndReleasesTheLoadingScreen(string fault, int errors)
    {
        using var stage = ClientStage.Open();
        var before = stage.World.Scene.Name;
        var game = GameInfo.GetLocalGame();
        // Without a host there is no server to answer, which is no error. The two other faults are
        // each reported once.
        game.isHost = fault != "nobody answers";
        game.mapName = fault == "unknown map" ? "Nowhere" : game.mapName;
        game.matchType = fault == "unknown mode" ? "teamfight" : game.matchType;

        stage.Matches.Enter(game);
        // Right after Enter the setup may still be open, so waiting for it at once could end
        // before anything has happened. An error counts as a sign of progress, too.
        stage.RunUntil(() => !stage.IsOpen(GUIMap.DevelopMatchConfig) || stage.Errors.Count > 0);
        stage.WaitForSetup();
        // An unknown map fails before the scene is changed. An unknown mode shows only later, when
        // the old scene has already given way to the empty one.
        Assert.Equal(fault == "unknown mode" ? Gallery.EmptyScene : before, stage.World.Scene.Name);
        Assert.Equal(errors, stage.Errors.Count);
        stage.Errors.Clear();
    }

    [Fact]
    public void ATaskThatThrowsReleasesTheLoadingScreen()
    {
        using var stage = ClientStage.Open();
        // Makes the task fail at the step that creates the lobby. The switcher has to report the
        // exception once and still take the loading screen away.
        stage.Matches.Switcher.CreateLobby = () => throw new InvalidOperationException();
        stage.Matches.Switcher.Run(stage.Application.Container.Make<TryGoToLobbyTask>(stage.Matches.Switcher));
        stage.RunUntil(() => stage.Errors.Count == 1);
        Assert.False(stage.IsOpen(GUIMap.ViewLoadingScreen));
        stage.Errors.Clear();
    }

    [Fact]
    public void TenBattlesInARowLeaveNothingBehind()
    {
        string[] modes = [Constants.Matches.TEAM_FIGHT, Constants.Matches.CAPTURE_POINT, Constants.Matches.ZOMBIE_ESCAPE];
        using var stage = ClientStage.Open();
        stage.FrameSeconds = 0.05;
        List<WeakReference> services = [];
        List<int> objects = [];
        for (var battle = 0; battle < 10; battle++)
        {
            // Ten battles go through three modes in turn, so battles 0, 3, 6 and 9 share one. The
            // comparison of objects[3] with objects[9] is therefore between battles of the same
            // mode, both played after each mode has had its turn.
            PlayOnce(stage, modes[battle % modes.Length], services);
            List<Transform> kept = [];
            foreach (var root in stage.World.Kept.Roots)
                kept.AddRange(Descend(root));
            objects.Add(kept.Count);
        }

        // The pools of the screens stop growing once each mode has been played.
        Assert.Equal(objects[modes.Length], objects[^1]);
        // Without a window, the canvas keeps its last layout, and with it old objects, until the mouse moves.
        stage.Feed.MoveMouse(Vector2.One);
        // Let the last sounds end.
        stage.Run(3);
        GC.Collect();
        // A collected service has a null target, which OfType drops. What remains are the type
        // names of the survivors, so a failure says who leaked.
        Assert.Empty(services.Select(service => service.Target?.GetType().Name).OfType<string>());

        static IEnumerable<Transform> Descend(Transform root) => root.Children.SelectMany(Descend).Append(root);
    }

    /// <summary>A service that is still subscribed to anything of the application cannot be collected.</summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static void PlayOnce(ClientStage stage, string mode, List<WeakReference> services)
    {
        // Shooting, changing the weapon and a flying number make the battle create sounds, effects
        // and pooled screen parts that it then has to give back. The references live only in this
        // method's frame, so it must not be inlined into the caller that collects.
        stage.Host(mode, players: 3);
        stage.Play();
        stage.RunUntil(() => stage.Rig is not null);
        stage.Hold(Key.MouseLeft, 1.2);
        stage.Press(Key.Digit2);
        stage.Get<GuiControllerGameHud2D>().CreateFlyTextHpChange(12, CharacterHitType.Body, stage.Character!.Position.Value);
        stage.Run(0.2);

        // Scene, rig and character are noted before ToLobby, as they cannot be reached through the
        // stage afterwards. Weak references do not keep them alive.
        var scene = stage.Scene!;
        services.Add(new(scene));
        services.Add(new(stage.Rig));
        services.Add(new(stage.Character));
        // Both halves of the battle are watched, the client's and the server's, through the
        // services they can dispose of.
        foreach (var battle in new[] { scene.ClientBattleManager!, scene.ServerBattleManager! })
            services.AddRange(battle.Container.ResolveAll<IDisposable>().Select(service => new WeakReference(service)));
        scene.ToLobby();
        stage.WaitForSetup();
        stage.Run(0.2);
    }
}
