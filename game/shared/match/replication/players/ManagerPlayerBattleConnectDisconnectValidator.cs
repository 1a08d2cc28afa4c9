/*
 * Checks that connect and disconnect events come in pairs for each connection id. It only writes
 * to the log and leaves the players as they are. The set holds the ids that have connected and not
 * yet disconnected, so a failed add reveals a second connect and a failed removal a disconnect
 * without a connect.
 */
namespace Game.Match;

/// <summary>Logs inconsistent connect and disconnect events.</summary>
public class ManagerPlayerBattleConnectDisconnectValidator(ManagerPlayersBattle managerPlayersBattle) : IInitializable, IDisposable
{
    const string Name = nameof(ManagerPlayerBattleConnectDisconnectValidator);

    readonly HashSet<ushort> _connectedPlayers = [];

    public void Initialize()
    {
        managerPlayersBattle.OnPlayerConnected.AddSubscription(HandlePlayerConnected);
        managerPlayersBattle.OnPlayerDisconnected.AddSubscription(HandlePlayerDisconnected);
    }

    public void Dispose()
    {
        managerPlayersBattle.OnPlayerConnected.RemoveSubscription(HandlePlayerConnected);
        managerPlayersBattle.OnPlayerDisconnected.RemoveSubscription(HandlePlayerDisconnected);
    }

    void HandlePlayerConnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args)
    {
        // Tested first, so that the id of a player without a connection never enters the set.
        if (!args.value.ExistConnectionID)
            LoggerMatch.LogException($"{Name}. Receive connected player. args.value.ExistConnectionID = false ");
        else if (!_connectedPlayers.Add(args.value.ConnectionID))
            LoggerMatch.LogException($"{Name}. Receive connection player. Connection id: {args.value.ConnectionID}, already exist ");
    }

    void HandlePlayerDisconnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args)
    {
        // The id is still valid here, because ManagerPlayersBattle clears ExistConnectionID only
        // after it has dispatched this event.
        if (!args.value.ExistConnectionID)
            LoggerMatch.LogException($"{Name}. Receive disconneceted player. args.value.ExistConnectionID = false ");
        else if (!_connectedPlayers.Remove(args.value.ConnectionID))
            LoggerMatch.LogException(
                $"{Name}. Receive disconneceted player. Connection id: {args.value.ConnectionID}, not found connection id"
            );
    }
}
