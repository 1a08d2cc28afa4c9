/*
 * Runs the real client without a window and lets another process steer and observe it through
 * standard input and output. Run builds the application and hands it to Play, which steps the
 * world in real time. A background thread queues the orders, and the game loop carries them out,
 * lets Fight act for the player and prints a status as JSON every few frames. Only the queue is
 * shared between the two threads; the counters belong to the game loop.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text.Json;
using App;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Client;
using Engine;
using EngineCore.GuiSystem;
using Game.Client;
using Game.Core;
using Game.Core.Shared;
using Game.Match;
using NotEngineApplication.Network.UDP;
using Tests.Flow;

namespace Benchmarks.Drills;

/// <summary>
/// The whole client without a window, as a process that can be killed and frozen. It takes orders from its input and prints its
/// <see cref="ClientStatus"/>. In a match it runs and fires by itself, and afterwards it clicks through the result screens and popups.
/// </summary>
sealed class DrillClient(World world, ManagerApplicationClient application, Func<int> readOwnPort)
{
    public const string Argument = "drill-client";
    /// <summary>
    /// Marks the status lines, so that a reader can tell them from other output.
    /// </summary>
    public const string StatusPrefix = "status ";

    const string CloseButton = "✕";
    const int FramesPerStatus = 8;
    const int FramesPerDecision = 30;

    /// <summary>
    /// Fight clicks the first of these that is shown, so the order is a ranking. The order "take"
    /// adds one more at the end.
    /// </summary>
    readonly List<string> _onwardButtons = ["key_battle_start", "key_toLobby", "key_next", "key_later"];
    readonly ConcurrentQueue<string> _orders = new();
    /// <summary>
    /// Results are kept for the whole run, because each status counts them anew by their present
    /// state.
    /// </summary>
    readonly List<SlExecutionResult> _commands = [];
    /// <summary>
    /// Reported in the status, so that whoever sent an order can see when it has been carried out.
    /// </summary>
    int _ordersDone;
    int _recoveries;
    int _snapshots;
    double _silence;
    double _longestSilence;

    /// <summary>
    /// Null while scenes are switching, outside the game scene and before the battle has its
    /// manager. Callers take null to mean that there is no match.
    /// </summary>
    Container? Battle =>
        Get<SceneSwitcher>() is { IsSwitching: false, CurrentActiveScene: SceneGame game } ? game.ClientBattleManager?.Container : null;
    ScreenLabels Labels => new(world, Get<ManagerLocalization>());

    public static int Run()
    {
        ManagerApplicationClient application = null!;
        ApplicationInitializer start = null!;
        // Replaced whenever the application creates a socket, so the port reported is that of the
        // latest one.
        LightSocketLowLevel? socket = null;
        return Role.Run(
            "client",
            [],
            scene =>
            {
                scene.World.Host.Preferences.Set(DoAcceptGDPR.AcceptedKey, 1);
                scene.World.Host.Preferences.Set(LogicControllerNickNameChange.OpenDialogPrefsKey, 1);
                application = new(scene.World) { CreateSocket = () => socket = new LightSocketLowLevel() };
                start = scene.Create("Application").Add<ApplicationInitializer>(own => own.managerApplication = application);
            },
            (library, folders) =>
            {
                ManagerApplicationClient.Register(library);
                return new Host { Library = library, Folders = folders };
            },
            world => new DrillClient(world, application, () => ((IPEndPoint)socket!.LocalEndPoint!).Port).Play(start)
        );
    }

    T Get<T>()
        where T : class => application.Container.Resolve<T>();

    void Play(ApplicationInitializer start)
    {
        // As a background thread, it does not keep the process alive while it waits for a line.
        new Thread(ReadOrders) { IsBackground = true }.Start();
        var isStarted = false;
        // Services are resolved only after the application has started, and isStarted keeps the
        // loop below from touching them earlier.
        start.ApplicationStarted += () =>
        {
            isStarted = true;
            Get<INetSessionClient>().OnSessionRecovery.AddSubscription((_, _) => _recoveries++);
            foreach (var snapshot in (byte[])[NetMsgType.SyncFullGameState, NetMsgType.SyncCompressedGameState])
                Get<IUDPClient>().RegisterNetworkHandler(snapshot, _ => CountSnapshot());
        };
        var last = world.Clock.Now;
        for (var frame = 0; !world.IsQuitting && application.Failure is null; frame++)
        {
            // Waits for one step since the last frame, then advances by the time that really
            // passed, so a late frame makes a longer step instead of slowing the game.
            world.Clock.WaitUntil(last + World.FixedStep);
            var now = world.Clock.Now;
            world.Step(now - last);
            last = now;
            if (!isStarted)
                continue;
            // Orders that came before the start are still queued here. The count rises only after
            // Obey returns. Splitting into two parts at most keeps spaces in the value: "rename
            // Old Man" gives the nick "Old Man".
            for (; _orders.TryDequeue(out var order); _ordersDone++)
                Obey(order.Split(' ', 2));
            Fight(frame);
            if (frame % FramesPerStatus == 0)
                Console.WriteLine(StatusPrefix + JsonSerializer.Serialize(ReadStatus()));
        }
    }

    void ReadOrders()
    {
        while (Console.ReadLine() is { } line)
            _orders.Enqueue(line);
        // The end of the input means that nobody gives orders any more. Quit is posted to the
        // world, because this thread is not the one that steps it.
        world.Post(world.Quit);
    }

    void CountSnapshot()
    {
        _snapshots++;
        _silence = 0;
    }

    void Obey(string[] order)
    {
        switch (order)
        {
            case ["click", var text]:
                Labels.Click(text);
                break;
            case ["rename", var nick]:
                Execute<CmdClientChangeNickName>(nick);
                break;
            // The box is opened without waiting for the answer to the purchase. Both results are
            // counted in the status.
            case ["chest"]:
                Execute<CmdClientShopExchange>("Shop_Supply_Buy");
                Execute<CmdClientOpenBoxIntent>(DefinitionConst.boxTier1);
                break;
            case ["take"]:
                _onwardButtons.Add("key_take");
                break;
            case ["prefer", var value]:
                world.Host.Preferences.Set("drill", value);
                break;
            case ["watch"]:
                _longestSilence = 0;
                break;
            case ["bots"]:
                BattleConsoleSender.Send(Get<IUDPClient>(), new CmdFillBots());
                break;
            case ["end"]:
                BattleConsoleSender.Send(
                    Get<IUDPClient>(),
                    Battle!.Resolve<GameInfo>().matchType == Constants.Matches.TEAM_FIGHT
                        ? new CmdTeamChangeHpTeamFight { Team = TeamNumber.Second }
                        : new CmdTeamChangeHpCapturePoint { Team = TeamNumber.Second }
                );
                break;
            default:
                // An order without its value ends up here too, since "click" alone does not fit
                // the pattern of two parts.
                throw new ArgumentException($"There is no order \"{order[0]}\".");
        }
    }

    void Execute<TCommand>(string value)
        where TCommand : ISharedCommand =>
        _commands.Add(Get<IManagerSharedLogicClient>().ExecuteCommand<TCommand>(new SharedArgsSimpleString(value)));

    /// <summary>
    /// Called once a frame. The keys and the silence are updated each time, while requests and
    /// clicks below happen only on every 30th frame.
    /// </summary>
    void Fight(int frame)
    {
        var battle = Battle;
        var character = battle is null ? null : FindOwnCharacter(battle);
        var isPlaying = character is not null && !battle!.Resolve<ManagerNetworkModelMatchResult>().MatchIsCompleted.Value;
        // Counted in frames, so that a stall of this process is not blamed on the server.
        _silence = isPlaying ? _silence + World.FixedStep : 0;
        // Falls back to 0 outside a match, so each match starts its own measurement.
        _longestSilence = battle is null ? 0 : Math.Max(_longestSilence, _silence);

        var isFighting = isPlaying && character!.IsAlive && !IsOpen(GUIMap.ViewErrorDialog);
        // Set on each frame, so the keys are also released when the character dies, the match ends
        // or an error dialog opens.
        world.Input.Feed.Set(Key.W, isFighting);
        // Fires for 30 frames and pauses for 60: frames 0 to 29 of each 90.
        world.Input.Feed.Set(Key.MouseLeft, isFighting && frame / FramesPerDecision % 3 == 0);
        if (isFighting)
            world.Input.Feed.TurnMouse(new(MathF.Sin(frame / 40f) * 20, 0));
        if (isFighting || frame % FramesPerDecision != 0 || IsOpen(GUIMap.ViewErrorDialog))
            return;
        // Playing but not fighting means here that the character is dead. Otherwise a button that
        // leads onward goes before the close button, which is clicked only outside a match.
        if (isPlaying)
            battle!.Resolve<ManagerPlayerInput>().SendRespawnRequest();
        else if (_onwardButtons.Find(Labels.Shows) is { } button)
            Labels.Click(button);
        else if (battle is null && Labels.Shows(CloseButton))
            Labels.Click(CloseButton);
    }

    static ModelCharacter? FindOwnCharacter(Container battle) =>
        battle.Resolve<ManagerClientRoles>().MyRole.Value is { HasCharacter: true } role
            ? battle.Resolve<ManagerNetworkModelsCharacters>().Models.GetSafe(role.ControlledCharacterID.Value)
            : null;

    bool IsOpen(ViewDescription view) => Get<GUIManager>().History.Any(screen => screen.ViewDescription == view);

    ClientStatus ReadStatus()
    {
        var battle = Battle;
        var isInLobby = Get<SceneSwitcher>() is { IsSwitching: false, CurrentActiveScene: SceneLobby } && IsOpen(GUIMap.ViewLobbyScreen);
        // Read only in the lobby or a match. Elsewhere the player's fields are 0, null or empty,
        // so a reader has to look at Place before taking a 0 as a real count.
        var player = isInLobby || battle is not null ? Get<IModelPlayerState>().PlayerState : null;
        return new()
        {
            OrdersDone = _ordersDone,
            Place =
                battle is not null ? Place.Match
                : isInLobby ? Place.Lobby
                : Place.Elsewhere,
            Dialog = IsOpen(GUIMap.ViewErrorDialog) ? ReadTexts<GuiViewErrorDialog>() : null,
            Search = IsOpen(GUIMap.ViewMatchMakerDialog) ? ReadTexts<GuiViewMatchMakingDialog>() : null,
            Recoveries = _recoveries,
            UnconfirmedCommands = _commands.Count(command => command.GetResult() == ExecutionResult.ExecuteInProgress),
            RefusedCommands = _commands.Count(command =>
                command.GetResult() is not (ExecutionResult.Done or ExecutionResult.ExecuteInProgress)
            ),
            AccountId = player?.playerId ?? 0,
            Nick = player?.nickName.Value,
            Rewards = player?.statistic.matchCount ?? 0,
            OpenedChests = player?.statistic.openBoxCount ?? 0,
            Items = player?.inventory.ToDictionary(item => item.definitionId, item => item.count.Value) ?? [],
            Offers = player?.shopItems.ConvertAll(item => item.id) ?? [],
            Hub = isInLobby ? ReadTexts<GuiViewLobbyScreen>() : "",
            Match = battle is null ? null : ReadMatch(battle),
        };
    }

    /// <summary>
    /// Joins the labels that lie below a view of this type, and leaves out empty ones.
    /// </summary>
    string ReadTexts<TView>()
        where TView : Component
    {
        List<Label> labels = [];
        world.FindAll(labels);
        return string.Join(
            " / ",
            labels
                .Where(label => label.Text.Length > 0 && label.Object.GetAbove<TView>() is not null)
                .Select(label => label.Text.ReplaceLineEndings(" "))
        );
    }

    /// <summary>
    /// Without a connection the own port is 0, and the socket, which may not exist yet, is not
    /// asked.
    /// </summary>
    MatchStatus ReadMatch(Container battle) =>
        new(
            battle.Resolve<GameInfo>().port,
            Get<IUDPClient>().Connected.Value ? readOwnPort() : 0,
            FindOwnCharacter(battle)?.ID.Value,
            battle
                .Resolve<ManagerNetworkModelsCharacters>()
                .Models.Values.ToDictionary(
                    model => (int)model.ID.Value,
                    model => new[] { model.Position.Value.X, model.Position.Value.Z }
                ),
            _snapshots,
            _longestSilence,
            battle.Resolve<ClientLogicNetwork>().IsConnected,
            battle.Resolve<ManagerNetworkModelMatchResult>().MatchIsCompleted.Value
        );
}
