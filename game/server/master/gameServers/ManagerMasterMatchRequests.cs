/*
 * Registers four message handlers for game servers, all behind one check that the sending
 * connection is listed in model.Peers. The two lookups that need the database start a task and
 * reply from its continuation, while the player info is answered at once; each reply is the
 * request message itself, filled in. The end of a match is handled once per game server: it sets
 * IsMatchOver, runs a reward command for each player, then starts the rating changes as separate
 * tasks. Invitations link this to matchmaking, since they decide who still gets a reward.
 */
using Core.Serialization;
using EngineCore.TaskSystem;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace MasterServer;

/// <summary>Answers what game servers ask during a match, and books the rewards and rating changes at its end.</summary>
public sealed class ManagerMasterMatchRequests(
    ModelMasterServer model,
    INetServer server,
    ISerializer serializer,
    IErrorHandler errorHandler,
    ManagerMasterPlayerStates playerStates,
    IPlayerRequestExecute playerRequests,
    ManagerAsyncDatabase database,
    DefinitionBotsBalance botsBalance,
    IProcessAggregator processes,
    World world
) : IInitializable, IDisposable
{
    public void Initialize()
    {
        ServeGameServers<MessagePeerPlayerInfo>(PeerGetPlayerInfo, HandleGetPlayerInfo);
        ServeGameServers<MessagePlayerRatingArgs>(PeerGetPlayerRating, HandleGetPlayerRating);
        ServeGameServers<MessagePeerMatchEnd>(PeerMatchEnd, HandleMatchEnd);
        ServeGameServers<MessageBotInfo>(PeerGetBotInfo, HandleGetBotInfo);
    }

    public void Dispose()
    {
        // Must list the same codes that Initialize registers, or a handler would stay on the
        // server after this object is disposed.
        foreach (var code in (short[])[PeerGetPlayerInfo, PeerGetPlayerRating, PeerMatchEnd, PeerGetBotInfo])
            server.UnregisterHandler(code);
        processes.Uninit();
    }

    /// <summary>These messages carry no session key, so the connection itself must be a registered game server's.</summary>
    void ServeGameServers<T>(short code, NetMessageHandler<T> handler)
        where T : SMessageBase, new() =>
        server.RegisterHandler<T>(
            code,
            (peer, message) =>
            {
                // NetPeer is replaced when a session is recovered, so messages that still arrive
                // over the former connection are dropped too. The handlers rely on this check when
                // they look up their game server without testing for null.
                if (!model.Peers.Exists(game => game.NetPeer == peer))
                {
                    LoggerPeerRequestHandler.LogWarning($"Message {code} from connection {peer.Id} is dropped: it is not a game server.");
                    return;
                }
                // One report can hold the rewards of ten players, and each record counts.
                using var unlimited = LogQuota.Enter(null);
                handler(peer, message);
            }
        );

    void HandleGetPlayerInfo(INetPeer peer, MessagePeerPlayerInfo message)
    {
        message.nickName = playerStates.GetPlayerState(message.accId).nickName.Value ?? "";
        peer.Send(PeerGetPlayerInfo, message);
    }

    void HandleGetPlayerRating(INetPeer peer, MessagePlayerRatingArgs message)
    {
        // Once this is set, a recovered session no longer announces the player a second time. An
        // account without an invitation still gets its rating.
        if (model.Peers.Find(game => game.NetPeer == peer)!.Invitations.TryGetValue(message.accId, out var invitation))
            invitation.IsAnnounced = true;
        var rating = database.GetRatingTask(message.accId);
        processes.RunThen(rating, Answer, "MMPRH HandlePeerGetPlayerRaiting");

        void Answer()
        {
            message.pvpRating = rating.Result.pvpRating;
            peer.Send(PeerGetPlayerRating, message);
        }
    }

    void HandleGetBotInfo(INetPeer peer, MessageBotInfo message)
    {
        var nearest = database.GetNearestTask(message.targetMmr, 1, isBot: true);
        processes.RunThen(nearest, Answer, "MMPRH HandleGetBotInfo");

        void Answer()
        {
            // With no bot found, the exception leaves before Send, so this method sends no reply.
            var found = nearest.Result.FirstOrDefault() ?? throw new InvalidOperationException("No bot has a rating.");
            message.pvpRating = found.pvpRating;
            // A bot that has a rating but no entry in the balance is answered with the four bytes
            // of the text null, and its rating is still sent.
            message.botInfo = botsBalance.bots.Find(bot => bot.id == found.accId) is { } bot ? serializer.Serialize(bot) : [.. "null"u8];
            peer.Send(PeerGetBotInfo, message);
        }
    }

    /// <summary>
    /// Rewards and rating gains depend on IsRewardDue, but losses do not: for a player who has long
    /// been in another match, a change of -12 is booked and one of +12 is skipped. This way nobody
    /// escapes a loss by leaving for another match.
    /// </summary>
    void HandleMatchEnd(INetPeer peer, MessagePeerMatchEnd message)
    {
        var match = model.Peers.Find(game => game.NetPeer == peer)!;
        // A game server runs one match, and sends its report again after a lost link.
        if (match.IsMatchOver.Value)
            return;
        // Set before any reward is given, so that a repeated report ends above even if something
        // below fails. The change also notifies the LadderMatch that listens to it, which then
        // stops sending players here.
        match.IsMatchOver.Value = true;
        foreach (var reward in message.Rewards)
        {
            // Due without limit while the player has no later invitation, or none is recorded here
            // at all. If he was sent into another match at 1000 s, this one still rewards him up
            // to and including 1090 s.
            if (!IsRewardDue(match, reward.PlayerId))
            {
                LoggerPeerRequestHandler.LogWarning($"No reward for a player who has long been in another match: {reward}");
                continue;
            }
            // Caught for each player, so that one failed reward neither costs the others theirs
            // nor keeps the rating changes below from being booked.
            try
            {
                LoggerPeerRequestHandler.LogDebug($"HandlePeerMatchRewardPlayer:{reward}");
                playerRequests.RequestExecuteSharedCommand(reward.PlayerId, WireNames.CmdClientMatchReward, reward);
            }
            catch (Exception exception)
            {
                errorHandler.Process(new ArgumentException($"Can't reward: {reward}", exception));
            }
        }
        // Each runs by itself, so that one failure stops no other.
        foreach (var change in message.Ratings.Where(change => change.PvpRatingDelta < 0 || IsRewardDue(match, change.PlayerId)))
            processes.RunTask(
                TaskPerformingMode.Parallel,
                database.SetRatingTask(change.PlayerId, change.PvpRatingDelta),
                failure =>
                    LoggerPeerRequestHandler.LogException(
                        $"SetRatingException:account {change.PlayerId} lost a change of {change.PvpRatingDelta}. {LogText.Failure(failure.GetBaseException())}"
                    )
            );
    }

    /// <summary>A client can stay connected to several matches, but a player plays only one of them.</summary>
    bool IsRewardDue(ModelPeerGame match, int accId) =>
        !match.Invitations.TryGetValue(accId, out var invitation) || invitation.IsRewardDue(world.GameTime);
}
