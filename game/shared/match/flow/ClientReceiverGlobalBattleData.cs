/*
 * Turns network messages from the server into local battle events, so listeners on a client use
 * the same GlobalBattleEvents hub. Initialize binds one handler to each message type, and Dispose
 * must unbind the same pairs. The death, damage and kill-combo handlers read into a message object
 * kept for reuse, copy it into the hub's shared arguments and dispatch at once. The statistics
 * handler raises no battle event; it overwrites totals in the global game data.
 */
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Raises the server's battle event messages as local events on a client.</summary>
public class ClientReceiverGlobalBattleData(
    ManagerNetworkModelGlobalGameData globalGameData,
    IUDPClient client,
    IShortDefinitionManager shortDefinitions
) : IInitializable, IDisposable
{
    /// <summary>
    /// These messages are reused for every packet of their type, so a handler must copy the values
    /// out before the next packet is read.
    /// </summary>
    readonly MessageBattleEventCharacterDie _messageBattleEventCharacterDie = new();
    readonly MessageBattleEventCharacterTakeDamage _messageBattleEventCharacterTakeDamage = new();
    readonly MessageBattleEventKillCombo _messageBattleEventKillCombo = new();

    GlobalBattleEvents Events => globalGameData.BattleEvents;

    public void Initialize()
    {
        client.RegisterNetworkHandler(NetMsgType.BattleEventCharacterDie, HandleCharacterDie);
        client.RegisterNetworkHandler(NetMsgType.BattleEventCharacterTakeDamage, HandleCharacterTakeDamage);
        client.RegisterNetworkHandler(NetMsgType.BattleEventUpdateGameStatistics, HandleUpdateGameStatistics);
        client.RegisterNetworkHandler(NetMsgType.BattleEventKillCombo, HandleKillCombo);
    }

    public void Dispose()
    {
        // Delegates made from the same method and instance compare equal, so these calls match the
        // handlers registered in Initialize.
        client.UnregisterNetworkHandler(NetMsgType.BattleEventCharacterDie, HandleCharacterDie);
        client.UnregisterNetworkHandler(NetMsgType.BattleEventCharacterTakeDamage, HandleCharacterTakeDamage);
        client.UnregisterNetworkHandler(NetMsgType.BattleEventUpdateGameStatistics, HandleUpdateGameStatistics);
        client.UnregisterNetworkHandler(NetMsgType.BattleEventKillCombo, HandleKillCombo);
    }

    void HandleCharacterDie(NetMessage message)
    {
        _messageBattleEventCharacterDie.Deserialize(message.Reader);
        _messageBattleEventCharacterDie.CopyToEvent(Events.ArgsDieCharacter);
        Events.OnCharacterDie.Dispatch(this, Events.ArgsDieCharacter);
    }

    void HandleCharacterTakeDamage(NetMessage message)
    {
        var hit = _messageBattleEventCharacterTakeDamage;
        var args = Events.ArgsCharacterTakeDamage;
        // Must come before the copying, because until then the message still holds the previous
        // hit. One message may stand for several merged hits of this dealer on this target.
        hit.Deserialize(message.Reader);
        args.DealerID = hit.DealerID;
        args.TargetID = hit.TargetID;
        args.Damage = hit.Damage;
        args.HitType = hit.HitType;
        Events.OnCharacterTakeDamage.Dispatch(this, args);
    }

    void HandleKillCombo(NetMessage message)
    {
        var combo = _messageBattleEventKillCombo;
        var args = Events.ArgsKillCombo;
        combo.Deserialize(message.Reader);
        args.KillerID = combo.KillerID;
        args.KillCount = combo.KillCount;
        args.IsFirstBlood = combo.IsFirstBlood;
        Events.OnKillCombo.Dispatch(this, args);
    }

    void HandleUpdateGameStatistics(NetMessage message)
    {
        // Whoever comes back into a battle may get his figures before the short ids. The next ones come in a few seconds.
        if (shortDefinitions.StringIDToShortIDMap.Count == 0)
            return;
        // The server sends running totals, so they replace the old values. Adding them up would
        // count earlier frags again with each message.
        var statistics = message.ReadMessage<MessagePlayerGameStatistics>();
        globalGameData.DealDamage = statistics.DealDamage;
        globalGameData.Deaths = statistics.Deaths;
        globalGameData.Frags = statistics.Frags;
        globalGameData.TaskTime = statistics.TaskTime;
        // The message carries the whole item list, so the old one is dropped first. The short ids
        // are turned back into definition ids, the reverse of the server's step.
        globalGameData.ConsumableSpent.Clear();
        foreach (var (shortID, count) in statistics.ConsumablesSpent)
            globalGameData.ConsumableSpent[shortDefinitions.GetLongID(shortID)] = count;
    }
}
