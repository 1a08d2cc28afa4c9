/*
 * Keeps a countdown for each character and lets a dead one return once its countdown is over.
 * Initialize reads the respawn time, watches present and future characters and starts CountDown.
 * Each state change that Watch hears sets a full timer through SetTimer, CountDown lowers it step
 * by step, and CanRespawn is true as soon as the entry is gone. The exact seconds stay in a local
 * dictionary, while the replicated model gets a rounded copy.
 */
namespace Game.Match;

public class LoggerRespawnCharacters : Logger<LoggerRespawnCharacters>;

/// <summary>Runs the replicated respawn timers and respawns characters.</summary>
public class ManagerRespawnCharacters(
    ManagerControllerCharacters managerControllerCharacters,
    ManagerControllerWeapons managerControllerWeapons,
    IManagerSpawnPoints managerSpawnPoints,
    ManagerNetworkModelsRespawn respawnModel,
    IDefinitionHolder definitionHolder,
    IProcessAggregator processAggregator
) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();
    /// <summary>
    /// Each character has its own subscriber, so that the listener of a removed one can be dropped
    /// without touching the others.
    /// </summary>
    readonly Dictionary<ID, SubscribeAggregator> _idSubscribersMap = [];

    /// <summary>The seconds left until each character may respawn.</summary>
    readonly Dictionary<ID, float> _charactersRespawnTimer = [];

    ushort _respawnTime;

    public void Initialize()
    {
        _respawnTime = definitionHolder.GetNeeded<DefinitionRespawnCharacters>(this, "respawn").respawnTime;
        var controllers = managerControllerCharacters.Controllers;
        _subscribeAggregator.ListenEvent(controllers.OnAddItem, (_, args) => Watch(args.Value));
        _subscribeAggregator.ListenEvent(
            controllers.OnRemoveItem,
            (_, args) =>
            {
                if (_idSubscribersMap.Remove(args.Key, out var subscriber))
                    subscriber.Unsubscribe();
            }
        );
        // The listener above hears only of later additions, so the characters that are already
        // there are watched here.
        foreach (var (_, controller) in controllers)
            Watch(controller);
        processAggregator.RegisterIEnumerateProcessor(CountDown());
    }

    public void Dispose()
    {
        processAggregator.Uninit();
        _subscribeAggregator.Unsubscribe();
        foreach (var (_, subscriber) in _idSubscribersMap)
            subscriber.Unsubscribe();
        _idSubscribersMap.Clear();
        _charactersRespawnTimer.Clear();
    }

    /// <summary>
    /// An entry exists only while time is left. A character whose state has not changed since it
    /// was watched has none, and so does not wait.
    /// </summary>
    public bool CanRespawn(ID characterID) => !_charactersRespawnTimer.ContainsKey(characterID);

    /// <summary>False if the character has to wait or is not dead.</summary>
    public bool Respawn(ID characterID)
    {
        if (!CanRespawn(characterID))
            return false;
        var character = managerControllerCharacters.GetController(characterID);
        if (character.Model.State.Value != StateCharacter.Die)
        {
            LoggerRespawnCharacters.LogError($"Can not respawn character with state {character.Model.State.Value}");
            return false;
        }
        // The place is requested only after both checks, because ManagerSpawnPoints counts every
        // answer as a use of the point.
        var place = managerSpawnPoints.GetSpawnPoint(character.Model.Team.Value);
        managerControllerWeapons.RestoreWeaponForCharacter(characterID);
        character.Recovery();
        character.Move(place.Position);
        character.SetLookDirection(place.Direction);
        return true;
    }

    /// <summary>Restarts the character's timer at every death and respawn.</summary>
    void Watch(ControllerCharacter character)
    {
        var id = character.ID;
        var subscriber = _idSubscribersMap[id] = new();
        // A change to any state sets the full time, so a character that dies shortly after a
        // respawn waits the whole time again and not just the rest.
        subscriber.ListenEvent(character.Model.State, (_, _) => SetTimer(id, _respawnTime));
    }

    /// <summary>The replicated timer changes at once, because this step's snapshot already tells the clients of the death.</summary>
    void SetTimer(ID characterID, float left)
    {
        _charactersRespawnTimer[characterID] = left;
        // Clients get whole seconds, rounded up and limited to a byte: 4.2 is sent as 5, 300 as
        // 255 and -0.01 as 0. They therefore see 0 only when the wait is over.
        respawnModel.ModelRespawn.CharactersRespawnTimer[characterID] = (byte)Math.Clamp(MathF.Ceiling(left), 0, byte.MaxValue);
    }

    IEnumerator CountDown()
    {
        while (true)
        {
            // The loop overwrites and removes entries of the dictionary that it walks, which the
            // enumerator tolerates. Adding a key here would make it throw.
            foreach (var (id, before) in _charactersRespawnTimer)
            {
                var left = before - processAggregator.DeltaTime;
                // SetTimer writes the entry back, so it has to run before the removal. It also
                // replicates the final 0.
                SetTimer(id, left);
                if (left <= 0)
                    _charactersRespawnTimer.Remove(id);
            }
            yield return null;
        }
    }
}
