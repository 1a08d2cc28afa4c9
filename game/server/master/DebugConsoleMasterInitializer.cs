/*
 * Gives operators typed commands to inspect and steer a running master. CustomInit hands the
 * command list to TypedCommands, and the methods marked with Command do the work. Commands that
 * change an account first check with the database that it exists, then go through Moderate, which
 * sets an operator context and lets the moderation logic run the command. The reward goes to the
 * player request executor instead, and a restart goes straight to the player's live session.
 * Methods with a string result return their outcome or the reason for a refusal.
 */
using EngineCore.Utils;

namespace MasterServer;

/// <summary>The commands that operators can type into a running master.</summary>
public class DebugConsoleMasterInitializer : AbstractDebugConsoleInitializer
{
    const int DefaultAccount = 1;
    /// <summary>
    /// The number in this text is written by hand, so it must change together with DefaultAccount.
    /// </summary>
    const string DefaultIsUsed = " (account 1 if none is named)";

    [Inject]
    readonly ModelMasterServer _model = null!;

    [Inject]
    readonly ManagerMasterSessions _sessions = null!;

    [Inject]
    readonly IPlayerRequestExecute _playerRequests = null!;

    [Inject]
    readonly ManagerDatabase _database = null!;

    [Inject]
    readonly ManagerSharedLogicModerator _moderation = null!;

    [Inject]
    readonly MasterShutdown _shutdown = null!;

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    protected override void CustomInit() => TypedCommands.Listen(World, Commands);

    [Command("Peer.ShowCount", "ShowPeerCount")]
    void ShowPeerCount()
    {
        LoggerApplication.LogDebug($"peerCount: {_model.Peers.Count}");
        foreach (var peer in _model.Peers)
            LoggerApplication.LogDebug(peer.ToString());
    }

    /// <summary>
    /// Stopping and saving takes more than one step, so it is registered as a coroutine and this
    /// method returns before the save is done.
    /// </summary>
    [Command("ShootdownMaster", "ShootdownMaster")]
    void Shutdown() => _processAggregator.RegisterIEnumerateProcessor(ShuttingDown());

    [Command("App.ShowShortState", "ShowShortState")]
    string ShowShortState()
    {
        var lines = new List<string>
        {
            $"sessions:{_sessions.GetSessionsCount()},  ladderQueue:{_model.LadderQueue.Count}",
            $"players:{_sessions.GetActivePlayerSessions().Count()}",
        };
        // A region without a registered game server gets no line, because the groups come from the
        // peers themselves.
        foreach (var region in _model.Peers.GroupBy(peer => peer.Region).OrderBy(region => region.Key))
        {
            // Whatever is not free counts as busy: with five servers of which two are free, the
            // line reads "2 free, 3 busy".
            var free = region.Count(peer => peer.IsFreePeer);
            lines.Add($"game servers in {region.Key}: {free} free, {region.Count() - free} busy");
        }
        return string.Join('\n', lines);
    }

    [Command("App.RewardMatchPlayer", "Reward player" + DefaultIsUsed)]
    string RewardMatchPlayer(int account = DefaultAccount)
    {
        // The check comes first so that a mistyped number is answered with a message and no reward
        // is requested for it.
        if (!Exists(account))
            return DescribeMissing(account);
        _playerRequests.RequestExecuteSharedCommand(
            account,
            WireNames.CmdClientMatchReward,
            new SharedPlayerRewardArgs
            {
                MatchId = 1,
                PlayerId = account,
                RewardExp = 2,
            }
        );
        return "";
    }

    /// <summary>
    /// Needs a live player session, not just an account: if the player is not connected, nothing is
    /// sent and nothing is printed.
    /// </summary>
    [Command("App.RestartPlayer", "Restart player" + DefaultIsUsed)]
    void RestartPlayer(int account = DefaultAccount)
    {
        if (_sessions.TryGetSession(account, TypeSession.Player, out var session))
            session.SendToPeer(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, new MessageSessionString("Test restart!"));
    }

    /// <summary>
    /// The account is passed twice, as the context of the command and as the playerId in its
    /// arguments, and both must name the same player.
    /// </summary>
    [Command(WireNames.CmdModeratorAddItem, "Grants an item")]
    string AddItem(int account, string item, int count) =>
        Moderate(
            WireNames.CmdModeratorAddItem,
            account,
            new SharedArgsAddItem
            {
                playerId = account,
                itemType = item,
                count = count,
            }
        );

    [Command(WireNames.CmdModeratorAddRating, "Raises the rating, or lowers it by a negative change")]
    string AddRating(int account, int change) => Moderate(WireNames.CmdModeratorAddRating, account, new SharedArgsSimpleInt(change));

    [Command(WireNames.CmdModeratorSetMatchCount, "Sets the number of matches played")]
    string SetMatchCount(int account, int count) => Moderate(WireNames.CmdModeratorSetMatchCount, account, new SharedArgsSimpleInt(count));

    /// <summary>
    /// The arguments are empty because the account reaches the command through the operator context
    /// alone.
    /// </summary>
    [Command(WireNames.CmdModeratorResetMyState, "Replaces all that the account owns with a new player's items")]
    string ResetState(int account) => Moderate(WireNames.CmdModeratorResetMyState, account, new());

    /// <summary>
    /// Uses a context without an account, and so skips the check for existence, because the command
    /// covers a range of numbers rather than one player.
    /// </summary>
    [Command(WireNames.CmdModeratorMigrateDatabaseStates, "Brings the stored states of a range of accounts up to date")]
    string MigrateStates(int firstAccount, int lastAccount, int accountsPerSecond) =>
        Moderate(
            WireNames.CmdModeratorMigrateDatabaseStates,
            new OperatorContext(),
            new SharedArgsMigrate(firstAccount, lastAccount, accountsPerSecond)
        );

    [Command(WireNames.CmdModeratorShutdownMaster, "Takes the master off the network and saves, without ending the process")]
    string TakeOffline(string reason = "") =>
        Moderate(WireNames.CmdModeratorShutdownMaster, new OperatorContext(), new SharedArgsSimpleString(reason));

    string Moderate(string command, int account, SharedArgsMessage args) =>
        Exists(account) ? Moderate(command, new OperatorContext(account), args) : DescribeMissing(account);

    /// <summary>
    /// The context must be set before the command runs. Every call sets a new one, so the account
    /// of an earlier command can't carry over into this one. Color tags are removed from the answer
    /// because it is returned as plain text.
    /// </summary>
    string Moderate(string command, OperatorContext context, SharedArgsMessage args)
    {
        _moderation.SetContext(context);
        return _moderation.ExecuteCommand(command, args).Message.RemoveColorTags();
    }

    /// <summary>The cache would create a state for any number, so nobody would notice a typing error.</summary>
    bool Exists(int account) => _database.GetAccountTypeBinding("", account) == AuthResult.Success;

    /// <summary>
    /// Names both causes because Exists only tells success from all other results, so a failed read
    /// looks the same as an unknown account here.
    /// </summary>
    static string DescribeMissing(int account) => $"There is no account {account}, or the database can't be read.";

    /// <summary>If the save fails, the process stays with the unsaved states, and the command can be repeated.</summary>
    IEnumerator ShuttingDown()
    {
        World.Host.Console.Info("ShootdownMaster");
        // Quit must come after this step, which stops the server, closes the sessions and saves
        // the player states. An exception here ends the coroutine before it reaches Quit.
        yield return _shutdown.StopAndSave();
        yield return new CoroutineSystemWaitForSeconds(1);
        World.Quit();
    }
}
