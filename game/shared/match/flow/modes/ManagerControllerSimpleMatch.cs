using System.Runtime.CompilerServices;
using MiniFsm;

namespace Game.Match;

/// <summary>
/// The base of all modes: creates roles and characters for players and runs the match from preparation to its end. A player who reconnects
/// finds their state unchanged.
/// </summary>
/// <param name="model">What players see of the match.</param>
public abstract class ManagerControllerSimpleMatch<TModel>(TModel model) : IInitializable, IDisposable
    where TModel : ModelMatchSimple
{
    [Inject]
    readonly ManagerPlayersBattle _managerPlayers = null!;

    [Inject]
    readonly ManagerControllersPlayerInputs _managerPlayerInputs = null!;

    [Inject]
    readonly ManagerEndBattleServerLogic _managerEndBattleLogic = null!;

    [Inject]
    readonly ManagerAI _managerAI = null!;

    [Inject]
    readonly IInventoryInitializeFactory _inventories = null!;

    readonly SubscribeAggregator _subscribeAggregator = new();
    LogicCreateCharacterForPlayerSimple _logicCreateCharacterForPlayer = null!;
    LogicRespawnSimple _logicRespawn = null!;
    bool _matchIsStarted;

    protected TModel Model { get; } = model;

    [Inject]
    protected Container Container { get; private set; } = null!;

    [Inject]
    protected IProcessAggregator ProcessAggregator { get; private set; } = null!;

    [Inject]
    protected ManagerControllerRoles ManagerControllerRoles { get; private set; } = null!;

    [Inject]
    protected ManagerNetworkModelsCharacters ManagerCharactersModels { get; private set; } = null!;

    [Inject]
    protected ManagerNetworkModelGlobalGameData GlobalGameData { get; private set; } = null!;

    public virtual void Initialize()
    {
        var events = GlobalGameData.BattleEvents;
        events.MatchCompleted = false;
        _logicCreateCharacterForPlayer = CreateLogicCreateCharacter();
        _logicRespawn = Container.Make<LogicRespawnSimple>(Model);
        _subscribeAggregator.ListenEvent(_managerPlayers.OnCreatePlayer, (_, args) => HandlePlayerAdd(args.value));
        _subscribeAggregator.ListenEvent(_managerPlayers.OnPlayerSentAgain, (_, args) => EquipAgain(args.value));
        _subscribeAggregator.ListenEvent(_managerPlayers.OnPlayerConnected, (_, args) => HandlePlayerConnected(args.value));
        _subscribeAggregator.ListenEvent(_managerPlayers.OnPlayerDisconnected, (_, args) => HandlePlayerDisconnected(args.value));
        _subscribeAggregator.ListenEvent(events.OnCharacterDie, (_, args) => HandleCharacterDie(args));

        var fsm = ProcessAggregator.GetFsm();
        fsm.RegisterState(MatchState.EndBattle, _ => ExecuteEndBattleState());
        RegisterStates(fsm);
        fsm.Launch(MatchState.Prepare);
    }

    public void Dispose()
    {
        LoggerMatch.LogInfo($"{GetType().Name}. Match custom uninit - dispose");
        _subscribeAggregator.Unsubscribe();
        ProcessAggregator.Uninit();
    }

    /// <summary>Starts the match, so that players can join.</summary>
    public void StartMatch() => _matchIsStarted = true;

    /// <summary>Adds the states from preparation to battle.</summary>
    protected abstract void RegisterStates(Fsm fsm);

    /// <summary>Asked once, at the end of the battle.</summary>
    protected abstract (bool IsDraw, TeamNumber Winner) GetResult();

    /// <summary>The team with the higher score wins.</summary>
    protected static (bool IsDraw, TeamNumber Winner) Compare(ushort first, ushort second) =>
        (first == second, first > second ? TeamNumber.First : TeamNumber.Second);

    protected virtual LogicCreateCharacterForPlayerSimple CreateLogicCreateCharacter() =>
        Container.Make<LogicCreateCharacterForPlayerSimple>();

    /// <summary>By default, spawns and respawns a player on request.</summary>
    protected virtual void HandlePostPlayerCreated(ModelPlayerInput input)
    {
        _subscribeAggregator.ListenEvent(input.OnReceiveRequestStartBattle, (_, _) => TryCreateCharacterForPlayer(input.PlayerID));
        _subscribeAggregator.ListenEvent(
            input.OnReceiveRequestRespawn,
            (_, _) => _logicRespawn.HandleReceiveRequestPlayerRespawn(input.PlayerID)
        );
    }

    /// <summary>Disables the role of a character that died.</summary>
    protected virtual void HandleCharacterDie(GameEventDieCharacterArgs args) =>
        ManagerControllerRoles.GetRoleByCharacter(args.Target)?.ChangeEnabled(false);

    /// <summary>Creates the player's character unless they already have one.</summary>
    protected void TryCreateCharacterForPlayer(int playerID)
    {
        if (Model.State.Value == MatchState.EndBattle || ManagerControllerRoles.GetRoleByPlayerID(playerID) is { Model.HasCharacter: true })
            return;
        if (FindPlayer(playerID) is { } player)
            _logicCreateCharacterForPlayer.CreateCharacter(player, out _, out _);
    }

    protected ModelServerPlayerBattle? FindPlayer(int playerID, [CallerMemberName] string caller = "")
    {
        if (!_managerPlayers.IdPlayersMap.TryGetValue(playerID, out var player))
            LoggerMatch.LogException($"{GetType().Name}. {caller} not found player model. ID: {playerID}");
        return player;
    }

    /// <summary>The battle begins with the first step after the start, whoever is there by then.</summary>
    protected IEnumerator ExecutePrepareState(FsmSimpleState state)
    {
        while (!_matchIsStarted)
            yield return null;
        state.ChangeState(MatchState.Battle);
    }

    /// <summary>Counts the match timer down. Each of its seconds is one step shorter than a battle second.</summary>
    protected IEnumerator CountDown(Action handleSecond)
    {
        var stepTimer = 1f;
        while (true)
        {
            stepTimer -= ProcessAggregator.DeltaTime;
            if (stepTimer < 0)
            {
                Model.Timer.Value -= (ushort)(Model.Timer.Value > 0 ? 1 : 0);
                handleSecond();
                stepTimer += 1;
                stepTimer -= ProcessAggregator.DeltaTime;
            }
            yield return null;
        }
    }

    IEnumerator ExecuteEndBattleState()
    {
        LoggerMatch.LogDebug("DoEndGame");
        Model.State.Value = MatchState.EndBattle;
        var (isDraw, winner) = GetResult();
        _managerEndBattleLogic.StartEndBattleProcess(isDraw, winner);
        yield break;
    }

    void HandlePlayerAdd(ModelServerPlayerBattle player)
    {
        var playerID = player.MatchMember.PlayerState.playerId;
        if (Model.State.Value == MatchState.EndBattle || _managerPlayerInputs.Inputs.ContainsKey(playerID))
            return;
        var input = _managerPlayerInputs.CreateInputProcessor(playerID);
        ManagerControllerRoles.CreateControllerCharacterRole(playerID).SetPlayerInputModel(input);
        HandlePostPlayerCreated(input);
    }

    /// <summary>Gives the player's character what he has equipped in the lobby meanwhile.</summary>
    void EquipAgain(ModelServerPlayerBattle player)
    {
        // A zombie keeps his claws and his skin.
        if (FindRole(player)?.Character.Value is not { Model.DefinitionID: Constants.Definitions.DEF_CHARACTER } character)
            return;
        var state = player.MatchMember.PlayerState;
        if (!_inventories.TryGetDescriptions(state, out var inventory, out var error))
        {
            LoggerMatch.LogError($"{GetType().Name}. Player {player.MatchMember.ID} keeps his former weapons. {error}");
            return;
        }
        // New weapons have full magazines, so the same ones are not replaced.
        if (!character.Carries(inventory))
            character.SetInventory(inventory);
        state.TryGetSkin(out var skin, out _);
        character.SetSkin(skin);
    }

    void HandlePlayerConnected(ModelServerPlayerBattle player)
    {
        if (FindRole(player) is not { } role)
            return;
        var character = role.Character.Value?.Model;
        LoggerMatch.LogInfo(
            character is null
                ? $"{GetType().Name}.{nameof(HandlePlayerConnected)} PlayerID: {player.MatchMember.ID}. Not found character. Set disabled role"
                : $"{GetType().Name}.{nameof(HandlePlayerConnected)} PlayerID: {player.MatchMember.ID}. Finded character id: {character.ID}. Status: {character.State.Value}"
        );
        // A brain that plays for the player goes on until he does something himself.
        role.ChangeEnabled(character?.IsAlive == true && !_managerAI.IsControlledCharacterAI(character.ID));
    }

    void HandlePlayerDisconnected(ModelServerPlayerBattle player) => FindRole(player)?.ChangeEnabled(false);

    /// <summary>Finds the player's role; null after the battle has ended.</summary>
    ControllerRole? FindRole(ModelServerPlayerBattle player, [CallerMemberName] string caller = "")
    {
        if (Model.State.Value == MatchState.EndBattle)
            return null;
        var role = ManagerControllerRoles.GetRoleByPlayerID(player.MatchMember.ID);
        if (role is null)
            LoggerMatch.LogError($"{GetType().Name}.{caller} not found role for player: {player.MatchMember.ID}");
        return role;
    }
}
