/*
 * Runs shop calculation and shared commands against in-memory players, itself supplying the player
 * states, the request sink and the time. Commands requested through RequestExecuteSharedCommand
 * only wait in a queue until Deliver runs them, whereas Execute runs a command at once for player
 * 1. Both paths share one command executor, whose context is switched to the right player before
 * each command. A test typically sets definitions and time, calls Calculate, then Deliver, and
 * inspects State.
 */
using MasterServer;
using Tests.Simulation;

namespace Tests.Shop;

/// <summary>The master's shop services over the game's content, with a manual clock and without sessions.</summary>
public sealed class MasterShop : IPlayerStates, IPlayerRequestExecute, IUnixDateTime, IDisposable
{
    readonly Dictionary<int, ModelPlayerStateHolder> _players = [];
    readonly DefinitionHolderManual _replaced = new([]);
    readonly World _world;
    readonly ManagerSharedLogicClient _commands;
    readonly ManagerMasterShopCalculator _calculator;

    /// <param name="definitions">JSON of definitions that replace or add to the game's.</param>
    public MasterShop(string definitions = "{}", int seed = 1)
    {
        _world = new(
            new Host
            {
                Library = ServerBattle.Library,
                Console = new(TextWriter.Null, TextWriter.Null),
                Random = new((ulong)seed),
            }
        );
        Definitions = new DefinitionAggregator(_world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!, _replaced);
        // Must come before GetPlayer(1) below, since a new player's state is created from the
        // definitions as they stand then.
        Define(definitions);
        var boxes = new ManagerMasterMetaV2Boxes(this, Definitions, this, _world);
        boxes.Initialize();
        var container = new Container();
        container.Given(Definitions);
        container.Given<IUnixDateTime>(this);
        container.Given<IAnalyticsPurchase>(new EmptyAnalytics());
        container.Given<IManagerMasterMetaBoxes>(boxes);
        _commands = new(GetPlayer(1), container);
        _calculator = new(this, this, this, Definitions, _world);
    }

    public IDefinitionHolder Definitions { get; }
    /// <summary>
    /// Stands still until a test assigns it.
    /// </summary>
    public long UtcNow { get; set; } = 1_800_000_000;

    /// <summary>The state of player 1.</summary>
    public ModelPlayerState State => GetPlayerState(1);

    /// <summary>The requests that the players have not executed yet.</summary>
    public Queue<(int PlayerId, string Command, ISharedCommandArgs Args)> Requests { get; } = [];

    public void Define(string json)
    {
        var reader = new DataReader(_world.Resources);
        foreach (var (id, definition) in reader.Read<Dictionary<string, DefinitionBase>>("test", json)!)
        {
            // The JSON key becomes the id, overwriting one given in the body.
            definition.definitionId = id;
            _replaced.AddOrReplaceDefinition(definition);
        }
        // Unknown members fail the test too, so a misspelled field is not silently ignored.
        Assert.Empty(reader.Problems.Concat(reader.UnknownMembers));
    }

    public bool Calculate(int playerId = 1) => _calculator.ActualizeShopItems(playerId, out _);

    public void Deliver()
    {
        // Also runs requests that are queued by the commands executed here.
        while (Requests.TryDequeue(out var request))
        {
            _commands.SwitchContext(GetPlayer(request.PlayerId));
            Assert.True(_commands.ExecuteCommand(request.Command, request.Args).IsDone);
        }
    }

    /// <summary>Executes a command that takes an id, as player 1.</summary>
    public SlExecutionResult Execute<TCommand>(string id)
        where TCommand : ISharedCommand => Execute<TCommand>(new SharedArgsSimpleString(id));

    /// <summary>Executes a command as player 1.</summary>
    public SlExecutionResult Execute<TCommand>(ISharedCommandArgs args)
        where TCommand : ISharedCommand
    {
        // Deliver may have left the executor on another player.
        _commands.SwitchContext(GetPlayer(1));
        return _commands.ExecuteCommand<TCommand>(args);
    }

    public ModelPlayerState GetPlayerState(int id) => GetPlayer(id).PlayerState;

    public SlExecutionResult RequestExecuteSharedCommand(int accId, string commandKey, ISharedCommandArgs args)
    {
        Requests.Enqueue((accId, commandKey, args));
        // Tells the caller that the command is pending, as nothing has run yet.
        return new(ExecutionResult.ExecuteInProgress);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Creates a player on first use and returns the same holder afterwards, so a later Define does
    /// not recreate the state of an existing player.
    /// </summary>
    ModelPlayerStateHolder GetPlayer(int id) =>
        _players.TryGetValue(id, out var player)
            ? player
            : _players[id] = new() { PlayerState = ModelPlayerState.CreateNew(id, Definitions) };
}
