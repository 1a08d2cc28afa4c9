/*
 * Turns a player's change to inactive into a disconnect with the reason Inactivity.
 * ManagerPlayersActivity raises the change by account, ManagerPlayersBattle finds the account's
 * present connection, and the server ends it. When the match completes, the handlers are removed,
 * so later changes disconnect nobody here.
 */
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Disconnects inactive players while the match runs.</summary>
public class ManagerDropNotActivePlayers(
    ManagerPlayersActivity managerPlayersActivity,
    ManagerPlayersBattle managerPlayersBattle,
    ManagerNetworkModelGlobalGameData globalGameData,
    IUDPServer server
) : IInitializable, IDisposable
{
    public void Initialize()
    {
        managerPlayersActivity.OnPlayerChangeActivity.AddSubscription(HandleChangeActivityPlayer);
        globalGameData.BattleEvents.OnMatchCompleted.AddSubscription(HandleMatchCompleted);
    }

    public void Dispose()
    {
        managerPlayersActivity.OnPlayerChangeActivity.RemoveSubscription(HandleChangeActivityPlayer);
        globalGameData.BattleEvents.OnMatchCompleted.RemoveSubscription(HandleMatchCompleted);
    }

    /// <summary>
    /// Dispose can therefore run twice, here and at teardown, so whatever is added to it must bear
    /// a second call.
    /// </summary>
    void HandleMatchCompleted(object sender, GameEventArgs args) => Dispose();

    void HandleChangeActivityPlayer(object sender, GenericPairEventArgs<int, bool> args)
    {
        // True means that the player has become active again, which needs no action.
        if (args.Value)
            return;
        // The idle count goes on while a player is away, so he can become inactive with no
        // connection left to end.
        if (managerPlayersBattle.TryGetConnectedPlayerByPlayerID(args.Key, out var player))
            server.DisconnectClient(player.ConnectionID, DisconnectReason.Inactivity);
        else
            LoggerMatch.LogInfo(
                $"{nameof(ManagerDropNotActivePlayers)}.HandleChangeActivityPlayer not found connected player with id: {args.Key}"
            );
    }
}
