using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MasterServer;

/// <summary>
/// The cache of the authoritative player states. A state is saved after ten commands, half a minute after the first command, and when it
/// has been idle for a while. It leaves the cache only after it was saved, and never while its player has a session.
/// </summary>
public sealed class ManagerMasterPlayerStates(
    ManagerPlayerStateMigration migration,
    ManagerDatabase database,
    ManagerMasterSessions sessions,
    IDefinitionHolder definitions,
    IProcessAggregator processes,
    Container container,
    World world
) : IPlayerStates, IInitializable, IDisposable
{
    const double IdleLimitSeconds = 300;
    const int CommandsPerSave = 10;

    /// <summary>A match brings a player his reward in fewer commands than ten.</summary>
    const double MaxUnsavedSeconds = 30;

    /// <summary>A client can send hundreds of commands a second, but no player does.</summary>
    const double MinSecondsBetweenSaves = 10;
    const double SaveMillisecondsPerFrame = 5;
    const double SecondsBetweenClaimChecks = 5;

    readonly Dictionary<int, ModelPlayerStateHolder> _playerStates = [];

    public int Count => _playerStates.Count;

    public void Initialize()
    {
        processes.RegisterIEnumerateProcessor(ServiceTick());
        processes.RegisterIEnumerateProcessor(KeepClaim());
    }

    /// <summary>
    /// The final save. While the database server can't be reached it tries again for a while, since the server may just be restarting.
    /// It fails if a state could not be saved; a second call tries those again.
    /// </summary>
    public void Dispose()
    {
        processes.Uninit();
        LoggerPlayerState.LogDebug($"Dispose save player states count:{_playerStates.Count}");
        var clock = world.Clock;
        var end = clock.Now + database.FinalSavePatienceSeconds;
        SaveAll();
        if (!database.IsAvailable && clock.Now < end)
            LoggerPlayerState.LogWarning(
                $"{_playerStates.Count} player states are not saved yet. "
                    + $"They are lost unless the database can be used again within {database.FinalSavePatienceSeconds} s."
            );
        while (!database.IsAvailable && clock.Now < end)
        {
            clock.WaitUntil(clock.Now + 1);
            SaveAll();
        }
        if (_playerStates.Count > 0)
            throw new IOException($"The states of these accounts could not be saved: {string.Join(", ", _playerStates.Keys)}.");
        LoggerPlayerState.LogDebug("Dispose save all states done");
    }

    /// <inheritdoc cref="GetModelPlayerState"/>
    public ModelPlayerState GetPlayerState(int id) => GetModelPlayerState(id).PlayerState;

    /// <summary>Loads or creates the state if it is not cached.</summary>
    /// <exception cref="ArgumentException">The database failed, or the stored state can't be read. It is left as it is.</exception>
    public ModelPlayerStateHolder GetModelPlayerState(int id) => _playerStates.GetValueOrDefault(id) ?? Cache(LoadOrCreate(id));

    /// <summary>Puts a new state in place of the stored one, which may be unreadable.</summary>
    public void Replace(ModelPlayerState state)
    {
        // The session of a player who is online keeps his entry.
        var entry = _playerStates.GetValueOrDefault(state.playerId) ?? Cache(state);
        entry.PlayerState = state;
        entry.CountCommand(world.GameTime);
    }

    /// <summary>
    /// The state that a player takes into a match. It lacks the grenades that he has thrown already, but whose requests his client has not
    /// echoed. Otherwise he could withhold the echoes and get the same grenades in every match.
    /// </summary>
    public ModelPlayerState GetStateForMatch(int id) => Foresee<CmdClientItemConsumable>(GetPlayerState(id));

    /// <summary>
    /// The state for which a box is rolled. It has what the boxes before gave and what an operator has granted, even if the player has not
    /// taken that yet. Otherwise he could get the same gun again.
    /// </summary>
    public ModelPlayerState GetStateForBox(int id) => Foresee<CmdClientAddItem>(Foresee<CmdClientOpenBox>(GetPlayerState(id)));

    /// <summary>
    /// Brings a stored state up to date without caching it: the cache would have to save each state before it could drop it, and players
    /// would wait for their turn. A state in the cache is up to date and will be saved.
    /// </summary>
    /// <exception cref="ArgumentException">The stored state can't be read. It is left as it is.</exception>
    public AuthResult MigrateStored(int id)
    {
        if (_playerStates.ContainsKey(id))
            return AuthResult.Success;
        var stored = database.GetPlayerState(id);
        if (stored.Result != AuthResult.Success)
            return stored.Result;
        var migrated = SharedJson.Write(Parse(stored));
        return JToken.DeepEquals(SharedJson.Read<JObject>(stored.State), SharedJson.Read<JObject>(migrated))
            ? AuthResult.Success
            : database.SavePlayerState(id, migrated);
    }

    public AuthResult SavePlayerState(ModelPlayerState state)
    {
        var result = database.SavePlayerState(state.playerId, Serialize(state));
        LoggerPlayerState.LogDebug($"SavePlayerState id:{state.playerId} result:{result}");
        return result;
    }

    /// <summary>Stores a command in the state of a player who is offline, to be executed after the next login.</summary>
    public void AddRequest(int accId, string commandKey, ISharedCommandArgs args)
    {
        var request = new BatchCommandArgs
        {
            CommandName = commandKey,
            CommandArgs = args as SharedArgsMessage ?? new(),
            RequestId = Guid.NewGuid().ToString(),
        };
        LoggerBatchManager.LogDebug($"RequestExecuteSharedCommand id:{accId}cmd:{commandKey} {request.RequestId}");
        GetPlayerState(accId).requests.Add(request);
    }

    /// <summary>
    /// Includes the requests that wait in the player's session. If the master is killed, the content of a chest, for example, is in such
    /// a request, while the chest has been spent already.
    /// </summary>
    string Serialize(ModelPlayerState state)
    {
        var stored = state.requests;
        state.requests = GetWaitingRequests(state);
        try
        {
            return SharedJson.Write(state);
        }
        finally
        {
            // The session still holds them, and they must run only once.
            state.requests = stored;
        }
    }

    /// <summary>The requests that the player's client has not echoed, in his state and in his session.</summary>
    List<BatchCommandArgs> GetWaitingRequests(ModelPlayerState state) =>
        sessions.TryGetSession(state.playerId, TypeSession.Player, out var session) && session.PlayerRequests is { } requestor
            ? [.. state.requests, .. requestor.GetNotDoneRequests()]
            : state.requests;

    /// <summary>The state as it will be once the player's client has echoed the waiting requests of this command.</summary>
    ModelPlayerState Foresee<TCommand>(ModelPlayerState state)
        where TCommand : class, ISharedCommand
    {
        var name = WireNames.OfCommand<TCommand>();
        var waiting = GetWaitingRequests(state).FindAll(request => request.CommandName == name);
        if (waiting.Count == 0)
            return state;
        var copy = new ModelPlayerStateHolder { PlayerState = SharedJson.Read<ModelPlayerState>(SharedJson.Write(state)) };
        var command = container.Make<TCommand>();
        foreach (var request in waiting)
            command.Execute(copy, request.CommandArgs);
        return copy.PlayerState;
    }

    ModelPlayerStateHolder Cache(ModelPlayerState state) =>
        _playerStates[state.playerId] = new()
        {
            PlayerState = state,
            LastUseTime = (float)world.GameTime,
            CommandLeftToSave = CommandsPerSave,
        };

    ModelPlayerState LoadOrCreate(int id)
    {
        var stored = database.GetPlayerState(id);
        return stored.Result switch
        {
            AuthResult.Success => Parse(stored),
            AuthResult.NotExist => CreateAndStore(id),
            var other => throw new ArgumentException($"GetPlayerState exception! {other}"),
        };
    }

    ModelPlayerState Parse(StateInfo stored)
    {
        try
        {
            var json = SharedJson.Read<JObject>(stored.State);
            migration.Migrate(json);
            var state = SharedJson.Read<ModelPlayerState>(json.ToString(Formatting.None));
            // The state is saved under its own id, which must not be another account's.
            if (state.playerId != stored.Id)
                throw new InvalidDataException($"It has the playerId {state.playerId}.");
            ReplaceRemovedItems(state);
            LowerRemovedLevels(state);
            return state;
        }
        catch (Exception exception)
        {
            throw new ArgumentException($"Can't load state id:{stored.Id}", exception);
        }
    }

    /// <summary>
    /// Neither the armory nor a battle knows the figures of a level that the game no longer has. The item gets the highest that is left.
    /// </summary>
    void LowerRemovedLevels(ModelPlayerState state)
    {
        foreach (var levels in definitions.GetGameMeta().upgrades.GroupBy(row => row.definitionId, row => (int)row.level))
        {
            var highest = levels.Max();
            if (state.FindItem(levels.Key) is not { } item || item.level.Value <= highest)
                continue;
            LoggerPlayerState.LogWarning(
                $"{levels.Key} no longer has level {item.level.Value}. Account {state.playerId} gets level {highest} instead."
            );
            item.level.Value = highest;
        }
    }

    /// <summary>
    /// Neither the lobby nor a battle can show an equipped item that the game no longer defines. The slot gets an item of the default
    /// preset that the player could equip there himself, or nothing.
    /// </summary>
    void ReplaceRemovedItems(ModelPlayerState state)
    {
        var defaults = ((DefinitionPlayerState)definitions[DefinitionConst.definitionPlayerState]).defaultPreset;
        foreach (var preset in state.presets)
        foreach (var slot in preset.slots)
        {
            if (slot.content.Value is not { Length: > 0 } removed || definitions.TryGetDefinition(removed, out _))
                continue;
            var replacement = defaults.Find(item =>
                item.slotType == slot.type
                && ManagerMetaStateV2.CheckItemCount(state, item.definitionId, 1, out _)
                && !preset.slots.Exists(other => other.content.Value == item.definitionId)
            );
            slot.content.Value = replacement?.definitionId;
            if (preset.lastWeapon.Value == removed)
                preset.lastWeapon.Value = slot.content.Value;
            LoggerPlayerState.LogWarning(
                $"{removed} is no longer in the game. Account {state.playerId} gets \"{slot.content.Value}\" instead."
            );
        }
    }

    ModelPlayerState CreateAndStore(int id)
    {
        var state = ModelPlayerState.CreateNew(id, definitions);
        var result = database.SavePlayerState(id, SharedJson.Write(state));
        LoggerPlayerState.LogDebug($"Player state not exist - create result:{result}");
        if (result != AuthResult.Success)
            LoggerPlayerState.LogError($"Create player state not success: {result}");
        return state;
    }

    IEnumerator ServiceTick()
    {
        while (true)
        {
            yield return new CoroutineSystemWaitForSeconds(1);
            var due = InOrderOfSaving(_playerStates.Where(pair => HasCommandsToSave(pair.Value) || IsIdle(pair.Value)));
            yield return FrameBudget.Spread(due, SaveMillisecondsPerFrame, pair => SaveDue(pair.Key, pair.Value));
        }
    }

    /// <summary>Another master on the same database would overwrite the states.</summary>
    IEnumerator KeepClaim()
    {
        while (true)
        {
            yield return new CoroutineSystemWaitForSeconds(SecondsBetweenClaimChecks);
            database.KeepClaim();
        }
    }

    /// <summary>A failure ends the pass. On a full disk others may still fit in, so they come before the one that failed.</summary>
    static List<KeyValuePair<int, ModelPlayerStateHolder>> InOrderOfSaving(IEnumerable<KeyValuePair<int, ModelPlayerStateHolder>> states) =>
        [.. states.OrderBy(pair => pair.Value.FailedSaves)];

    /// <summary>States that were saved leave the cache.</summary>
    void SaveAll()
    {
        database.UseLongTimeout();
        foreach (var (id, entry) in InOrderOfSaving(_playerStates))
        {
            // After the first failure the others would only block for as long.
            if (!database.IsAvailable)
                return;
            LoggerPlayerState.LogDebug($"Dispose save:{id}");
            if (TrySave(entry))
                _playerStates.Remove(id);
        }
    }

    bool HasCommandsToSave(ModelPlayerStateHolder entry) =>
        (entry.CommandLeftToSave < 1 || world.GameTime >= entry.UnsavedSince + MaxUnsavedSeconds) && world.GameTime >= entry.NextSaveTime;

    bool IsIdle(ModelPlayerStateHolder entry) => world.GameTime > entry.LastUseTime + IdleLimitSeconds;

    /// <summary>An entry that could not be saved stays due.</summary>
    void SaveDue(int id, ModelPlayerStateHolder entry)
    {
        if (!database.IsAvailable || !TrySave(entry))
            return;
        entry.CommandLeftToSave = CommandsPerSave;
        entry.UnsavedSince = double.PositiveInfinity;
        entry.NextSaveTime = world.GameTime + MinSecondsBetweenSaves;
        if (!IsIdle(entry))
        {
            LoggerPlayerState.LogDebug($"CheckPoint player state accId:{id}. Save in db.");
            return;
        }
        LoggerPlayerState.LogDebug($"Player state liveTime limit accId:{id}. Save in db");
        if (sessions.TryGetSession(id, TypeSession.Player, out _))
            entry.LastUseTime = (float)world.GameTime;
        else
            _playerStates.Remove(id);
    }

    /// <summary>One state that can't be serialized must not keep the others from being saved.</summary>
    bool TrySave(ModelPlayerStateHolder entry)
    {
        var isSaved = false;
        try
        {
            isSaved = SavePlayerState(entry.PlayerState) == AuthResult.Success;
        }
        catch (JsonException exception)
        {
            LoggerPlayerState.LogException($"can't save player state id:{entry.PlayerState.playerId} {LogText.Failure(exception)}");
        }
        entry.FailedSaves = isSaved ? 0 : entry.FailedSaves + 1;
        return isSaved;
    }
}
