/*
 * Collects battle events as network messages and hands them out per connection. Event handlers
 * copy the shared event arguments into pooled messages, held in _events or, for damage, in
 * _damageDeals. SendMessageToClient sends both collections to one client without emptying them, so
 * it can be called for each connection. Clear must follow after the last of them, or the next step
 * would send the same events again. Statistics take a separate path: a coroutine sends them on its
 * own timer.
 */
using EngineCore.Pool;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// Sends battle events to the clients with the snapshot of their step. Hits of one character on another are merged. Each player also gets
/// their own statistics every few seconds.
/// </summary>
public class ServerSenderGlobalData(
    ManagerNetworkModelGlobalGameData globalBattleData,
    IUDPServer server,
    ManagerPlayersBattle managerPlayersBattle,
    ManagerControllerRoles managerControllerRoles,
    ManagerGameStatistic managerGameStatistic,
    IShortDefinitionManager shortDefinitions,
    IProcessAggregator processAggregator
) : IServerSenderGlobalData, IInitializable, IDisposable
{
    const double SecondsBetweenStatistics = 5;

    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly GenericPool<MessageBattleEventCharacterDie> _deaths = new();
    readonly GenericPool<MessageBattleEventCharacterTakeDamage> _damages = new();
    readonly GenericPool<MessageBattleEventKillCombo> _killCombos = new();
    /// <summary>
    /// Keeps deaths and kill combos in the order they were raised. The id travels with each message
    /// because the list holds them by their base type.
    /// </summary>
    readonly List<(byte NetID, MessageBattleEventBase Message)> _events = [];
    /// <summary>
    /// The key has a direction: if A hits B twice and B hits A once in the same step, there are two
    /// entries.
    /// </summary>
    readonly Dictionary<(ID Dealer, ID Target), MessageBattleEventCharacterTakeDamage> _damageDeals = [];
    readonly MessagePlayerGameStatistics _messagePlayerGameStatistics = new();

    public void Initialize()
    {
        var events = globalBattleData.BattleEvents;
        _subscribeAggregator.ListenEvent(events.OnCharacterDie, (_, args) => HandleCharacterDie(args));
        _subscribeAggregator.ListenEvent(events.OnCharacterTakeDamage, (_, args) => HandleCharacterTakeDamage(args));
        _subscribeAggregator.ListenEvent(events.OnKillCombo, (_, args) => HandleKillCombo(args));
        processAggregator.RegisterIEnumerateProcessor(SendStatistics());
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        processAggregator.Uninit();
    }

    public void SendMessageToClient(ushort connectionID)
    {
        // Damage goes over the unreliable channel, so a client may miss some of it. Its damage
        // total does not suffer, as that comes with the reliable statistics message.
        foreach (var (_, damage) in _damageDeals)
            server.SendMessageToClientByChannel(NetMsgType.BattleEventCharacterTakeDamage, connectionID, Channels.Unreliable, damage);
        foreach (var (netID, message) in _events)
            server.SendMessageToClientByChannel(netID, connectionID, Channels.Reliable, message);
    }

    public void Clear()
    {
        // Each message is disposed once, after the sends, and the collections are then emptied so
        // that no disposed message is sent or disposed again.
        foreach (var (_, message) in _events)
            message.Dispose();
        foreach (var (_, damage) in _damageDeals)
            damage.Dispose();
        _events.Clear();
        _damageDeals.Clear();
    }

    void HandleCharacterDie(GameEventDieCharacterArgs death)
    {
        // The event's arguments are reused for the next death, so the values are copied now and
        // not at the time of sending.
        var message = _deaths.GetItem();
        message.CopyFromEvent(death);
        _events.Add((NetMsgType.BattleEventCharacterDie, message));
    }

    void HandleKillCombo(GameEventKillCombo combo)
    {
        var message = _killCombos.GetItem();
        message.KillerID = combo.KillerID;
        message.KillCount = combo.KillCount;
        message.IsFirstBlood = combo.IsFirstBlood;
        _events.Add((NetMsgType.BattleEventKillCombo, message));
    }

    void HandleCharacterTakeDamage(GameEventTakeDamageCharacterArgs hit)
    {
        if (!_damageDeals.TryGetValue((hit.DealerID, hit.TargetID), out var message))
        {
            message = _damages.GetItem();
            message.DealerID = hit.DealerID;
            message.TargetID = hit.TargetID;
            // A pooled message may still hold the damage of its last use. It starts at 0 and not
            // at hit.Damage because the first hit also goes through AddHit below, and would
            // otherwise count twice.
            message.Damage = 0;
            message.HitType = hit.HitType;
            _damageDeals.Add((hit.DealerID, hit.TargetID), message);
        }
        message.AddHit(hit);
    }

    IEnumerator SendStatistics()
    {
        var period = new CoroutineSystemWaitForSeconds(SecondsBetweenStatistics);
        while (true)
        {
            // The wait comes first, so the first statistics go out about five seconds after
            // Initialize.
            yield return period;
            // A player without a role or a character is skipped in this round and looked up again
            // in the next.
            foreach (var (connectionID, player) in managerPlayersBattle.ConnectionsIdPlayerMap)
                if (managerControllerRoles.GetRoleByPlayerID(player.MatchMember.PlayerState.playerId) is { Model.HasCharacter: true } role)
                    SendStatistics(connectionID, role.Model.ControlledCharacterID.Value);
        }
    }

    void SendStatistics(ushort connectionID, ID characterID)
    {
        var message = _messagePlayerGameStatistics;
        // The getters resolve former characters, so a player who has changed character still gets
        // the totals of the whole battle.
        message.DealDamage = managerGameStatistic.GetCharacterDealDamage(characterID);
        message.Frags = managerGameStatistic.GetCharacterFrags(characterID);
        message.Deaths = managerGameStatistic.GetCharacterDeaths(characterID);
        message.TaskTime = managerGameStatistic.GetCharacterTaskTime(characterID);
        // One message object serves all the players, so without this the items of the previous
        // player would be sent to the next one.
        message.ConsumablesSpent.Clear();
        foreach (var (item, count) in managerGameStatistic.GetPlayerCharacterConsumableSpent(characterID))
            message.ConsumablesSpent.Add(shortDefinitions.GetShortID(item), (ushort)count);
        server.SendMessageToClientByChannel(NetMsgType.BattleEventUpdateGameStatistics, connectionID, Channels.Reliable, message);
    }
}
