/*
 * Breaks a lobby, the leaving of a match, a search or the servers' version on purpose and follows
 * the client until it is usable again. The faults are planted in live objects of the master or of
 * the battle, taken from their containers, and Reload starts the client anew where a test needs
 * it. Errors that a test provokes are collected in rig.Errors, compared and then cleared. Several
 * tests finish with a new search or a look for leftover dialogs, since reaching the lobby alone
 * does not prove that it works.
 */
using Core.EventSystem;
using MasterServer;
using Tests.Gui;
using Tests.Servers;

namespace Tests.Flow;

/// <summary>Whatever fails, the player sees what happened and gets back to a lobby that works.</summary>
[Collection(ServerTestCollection.Name)]
public class WaysOutTests
{
    [Fact]
    public void ALobbyThatCannotBeBuiltOffersANewStart()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        // This is the master's copy of the player's state. The client meets the unknown weapon
        // only when it loads the state again, hence the reload.
        var slot = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(game.Player.playerId).presets[0].slots[0].content;
        var gun = slot.Value;
        slot.Value = "gone_weapon";

        Reload(game);
        rig.Until(() => game.Shows("key_errorDialog_joinOthers_title"));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        Assert.Single(rig.Errors);
        rig.Errors.Clear();

        // Repaired before the click, because the retry loads the state from the master once more.
        slot.Value = gun;
        game.Click("key_retry");
        rig.Until(() => game.Scene is SceneReload);
        game.WaitForLobby();
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog));
    }

    [Fact]
    public void WhatFailsWhileAMatchIsLeftIsReportedAndKeepsNobodyInTheArena()
    {
        using var rig = new ServerRig();
        var (game, _) = RoadToBattleTests.EnterMatch(rig);
        var scene = (SceneGame)game.Scene!;
        var battle = scene.ClientBattleManager!.Container;
        // Three handlers on the way out throw, each with its own text. The list below proves that
        // all of them ran, in this order, and that no failure kept the next from running.
        battle.Resolve<ManagerNetworkModelGlobalGameData>().OnLeaveBattle.AddSubscription((_, _) => throw new IOException("report"));
        battle.Resolve<GUIControllerGameHud3D>().OnUninit += () => throw new IOException("3D");
        battle.Resolve<GuiControllerGameHud2D>().OnUninit += () => throw new IOException("2D");

        scene.ToLobby();
        game.WaitForLobby();

        Assert.Equal(["report", "3D", "2D"], rig.Errors.Select(error => error.Message));
        rig.Errors.Clear();
        Assert.False(game.IsOpen(GUIMap.ViewGameHud3D) || game.IsOpen(GUIMap.ViewGameHud2D));
    }

    [Theory]
    [InlineData("reload")]
    [InlineData("reload as a match is found")]
    [InlineData("refusal")]
    public void ASearchThatEndsWithoutAMatchLeavesTheQueue(string end)
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var queue = rig.Get<ModelMasterServer>().LadderQueue;
        if (end == "refusal")
        {
            // The master refuses a player who is in the queue already.
            game.Get<ManagerClientLadder>().SendLadderJoinMessage("", []);
            rig.Until(() => queue.Count == 1);
        }
        game.Click("key_lobby_battle");

        if (end != "refusal")
        {
            rig.Until(() => queue.Count == 1);
            Reload(game);
            if (end != "reload")
            {
                // Does what a found match would do: the player leaves the queue and an invitation
                // arrives. It comes after the reload was asked for, so no loading may start.
                queue.Clear();
                game.Get<ManagerClientLadder>().IntentConnectToGame.Dispatch(this, new(new()));
            }
            rig.Until(() => game.Scene is SceneReload);
            Assert.Empty(game.Reported("lg_Start"));
        }
        else
        {
            rig.Until(() => game.Shows("key_errorDialog_ladder_title"));
            ScreenCheck.AssertComplete(game.Get<GUIManager>());
            game.Click("key_to_lobby");
        }
        game.WaitForLobby();

        // Covers the entry left by the reload and the one made by hand for the refusal. If it
        // stayed, the next search would be refused.
        rig.Until(() => queue.Count == 0);
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog) || game.IsOpen(GUIMap.ViewMatchMakerDialog));
        game.Click("key_lobby_battle");
        rig.Until(() => game.Shows("key_matchMakerDialog_joinDone"));
    }

    [Fact]
    public void ANewVersionOfTheServersDisturbsNoMatchAndIsNoticedInTheLobby()
    {
        using var rig = new ServerRig();
        var (game, _) = RoadToBattleTests.EnterMatch(rig);
        var scene = (SceneGame)game.Scene!;
        // Lists only the next version, so the client has no master to return to after the
        // disconnect.
        var balancer = rig.StartBalancer(new() { hosts = [new(ServerRig.ProjectVersion + 1, "127.0.0.1", 1)] });
        LocalBalancer.Use(rig.FoldersOf("client").User, balancer);

        game.Get<INetClient>().Disconnect();
        var end = rig.Clock.Now + 10;
        // Gives the client time to notice the new version during the match, where it must not
        // change the scene.
        game.RunUntil(() => rig.Clock.Now > end);
        Assert.Same(scene, game.Scene);
        scene.ToLobby();
        game.RunUntil(() => game.Shows("key_versionUpdate_text"));

        // The notice has taken over, so the sign of a lost connection may not remain beside it.
        Assert.False(game.IsOpen(GUIMap.ViewNetworkWidget));
    }

    /// <summary>As F1 does.</summary>
    static void Reload(PlayedGame game) => game.Get<ManagerSettings>().IntentReloadApplication.Dispatch(game, GameEventArgs.Empty);
}
