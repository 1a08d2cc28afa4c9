/*
 * Runs the game twice through ./play on the same folders: a new player first earns a reward in a
 * match, then starts again and must still have it. Play wraps each run: it starts the process and
 * the window player, hands both to the scenario, closes the window and checks that the run ended
 * well. Scenarios judge progress by log lines, the client's through PlayProcess and those of the
 * master and game server through Installation. AssertSaved opens the master's database, so it
 * comes after Play has returned and the processes are gone.
 */
using Core.ErrorHandling;
using Newtonsoft.Json.Linq;
using NotEngineApplication.Network.UDP;
using Tests.Servers;
using Xunit.Abstractions;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Tests.Flow;

/// <summary>
/// The game as a player gets it: ./play, real processes and sockets, real mouse and key events. The collection runs alone, so no other test
/// uses the screen. ./play finds its programs built, and so replaces none that another test runs.
/// </summary>
[Collection(ServerTestCollection.Name)]
public sealed class PlayScriptTests(ITestOutputHelper output) : IDisposable
{
    const string Name = "robin";
    /// <summary>
    /// AssertSaved expects exactly one after either run, so losing the reward fails the test just
    /// as granting it twice does.
    /// </summary>
    const string Ticket = "tiket_box_tier_1";
    const char GunKey = '1';
    const char GrenadeKey = '3';

    /// <summary>
    /// Both runs share these folders, which is how the second start finds the first one's player.
    /// </summary>
    readonly Installation _installation = new();
    readonly ScreenLayouts _layouts = new();

    [Fact]
    public void ANewPlayerEarnsARewardInAMatchAndStillHasItAtTheNextStart()
    {
        Play(
            (game, player) =>
            {
                player.Pass(GUIMap.ViewGDPRDialog, "key_gdpr_accept");
                ChooseName(game, player);
                Fight(game, player);
                player.Pass(GUIMap.ViewBestCharactersStep, "key_next");
                player.Pass(GUIMap.ViewPostCombatScreenOLD, "key_toLobby");
                game.Until("the lobby", () => player.Sees(GUIMap.ViewLobbyScreen));
                // Client and master log separately. Waiting for both keeps Play from closing the
                // window before the master has executed the command whose result AssertSaved looks
                // for.
                game.Until("the reward", () => game.HasLogged($"HandleRequestExecuteCommand args:{WireNames.CmdClientMatchReward}"));
                game.Until("the master's record of the reward", () => _installation.ReadLogsOf("master").Any(IsRewardExecuted));
            }
        );
        AssertSaved();

        Play(
            (game, player) =>
            {
                // PlayProcess has moved the first run's client log aside, so this line can only
                // come from the second start.
                game.Until("the lobby", () => game.HasLogged(Constants.Analytics.ENTER_LOBBY));
                var entry = ReadEvent(game, Constants.Analytics.ENTER_LOBBY);
                // Id 1 is also the player that ReadSavedPlayer loads, and one match is what the
                // first run played. A newly created player would differ in at least one of the
                // two.
                Assert.Equal((1, 1), ((int)entry[Keys.ID]!, (int)entry[Keys.MatchCount]!));
                // The consent dialog must be missing from the whole log of this run, while the
                // name dialog must merely not be open now.
                Assert.False(game.HasLogged(GUIMap.ViewGDPRDialog.PathToTemplate) || player.Sees(GUIMap.ViewChangeNickName));
            }
        );
        AssertSaved();

        static bool IsRewardExecuted(string line) => line.Contains("Execute:") && line.Contains(WireNames.CmdClientMatchReward);
    }

    public void Dispose()
    {
        _layouts.Dispose();
        _installation.Dispose();
    }

    static void ChooseName(PlayProcess game, WindowPlayer player)
    {
        var dialog = GUIMap.ViewChangeNickName;
        game.Until("the question for a name", () => player.Sees(dialog));
        // Only the newest submit counts, so a garbled entry is typed again until the line ends in
        // ": robin". Without any such line the comparison is null == true, which is false, and the
        // attempts go on.
        player.Repeat(
            "the name in its field",
            () => game.ClientLog.LastOrDefault(line => line.Contains("HandleInputSubmit"))?.EndsWith($": {Name}") == true,
            () => player.Fill(dialog, Name)
        );
        player.Pass(dialog, "key_ok");
    }

    /// <summary>The data of the newest analytics event with this key.</summary>
    static JObject ReadEvent(PlayProcess game, string key) =>
        JObject.Parse(game.ClientLog.Last(line => line.Contains($" {key} {{")).Split(' ', 3)[2]);

    void Fight(PlayProcess game, WindowPlayer player)
    {
        player.Repeat("the queue", () => game.HasLogged("MM_Join"), () => player.Click(GUIMap.ViewLobbyScreen, "key_lobby_battle"));
        game.Until("the match", () => game.HasLogged("enter_game"));
        player.Repeat(
            "the own soldier",
            () => player.Sees(GUIMap.ViewPlayerInputScreen),
            () => player.Click(GUIMap.ViewBeginBattleScreen, "key_battle_start")
        );
        // The command in the log shows that a grenade was used from the keyboard, and reported by the game server and the master back to
        // the client.
        game.Until("a thrown grenade", () => game.HasLogged(WireNames.CmdClientItemConsumable), () => player.Fight(GrenadeKey));
        // Until calls the attempt on each round, so the player keeps moving and shooting during
        // these waits and is not dropped for idling.
        game.Until("bots on both sides", () => CountOnGameServer("configure BOT match member") >= 2, () => player.Fight(GunKey));
        DrainSecondTeam(game);
        game.Until("the end of the match", () => game.HasLogged("player_battle_finish"), () => player.Fight(GunKey));
    }

    void DrainSecondTeam(PlayProcess game)
    {
        // The match's port is picked at run time from the range that Installation configures, so
        // port and mode are taken from the client's own event.
        var match = ReadEvent(game, Constants.Analytics.LOAD_GAME_START);
        var console = new UDPNetworkClient(new UDPNetworkConnectionConfig(), new ErrorHandler(), new NetworkLogger(), new MachineClock());
        console.CreateClient("127.0.0.1", (int)match[Keys.PORT]!);
        console.Connect();
        // This client has no loop of its own here: it advances only because Until calls Tick on
        // each round.
        game.Until("the battle console", () => console.Connected.Value, console.Tick);
        BattleConsoleSender.Send(
            console,
            (string?)match[Keys.GAME_MODE] == Constants.Matches.TEAM_FIGHT
                ? new CmdTeamChangeHpTeamFight { Team = TeamNumber.Second, Hp = 0 }
                : new CmdTeamChangeHpCapturePoint { Team = TeamNumber.Second, Hp = 0 }
        );
        // Ticking goes on until the game server has logged the command, because stopping the
        // client right after sending could lose it.
        game.Until("the console command", () => CountOnGameServer("do command") > 0, console.Tick);
        console.StopClient();
    }

    /// <summary>
    /// Reads all the peer's logs afresh and counts since the installation began, not since the last
    /// call.
    /// </summary>
    int CountOnGameServer(string text) => _installation.ReadLogsOf("peer").Count(line => line.Contains(text));

    void AssertSaved()
    {
        var saved = _installation.ReadSavedPlayer();
        Assert.Equal((Name, 1), (saved.nickName.Value, saved.statistic.matchCount));
        Assert.Equal(1, saved.FindItem(Ticket)?.count.Value);
    }

    /// <summary>Starts the game, plays, closes the window, and checks that everything has ended well.</summary>
    void Play(Action<PlayProcess, WindowPlayer> play)
    {
        // Stands outside the try, so the catch can still read its output before it is disposed.
        // The window player is inside and is released before the catch runs.
        using var game = new PlayProcess(_installation);
        try
        {
            using var player = new WindowPlayer(game, _layouts);
            play(game, player);
            player.CloseWindow();

            // The exit comes first: afterwards the output is complete, and the searches for
            // processes and error lines see the final state.
            Assert.Equal(0, game.WaitForExit());
            Assert.Contains("The game is saved.", game.Output);
            Assert.Empty(_installation.FindProcesses());
            Assert.Empty(_installation.FindErrors());
        }
        catch
        {
            output.WriteLine(
                $"==== errors\n{string.Join('\n', _installation.FindErrors())}\n==== ./play\n{game.Output}\n{_installation.DescribeLogs()}"
            );
            throw;
        }
    }
}
