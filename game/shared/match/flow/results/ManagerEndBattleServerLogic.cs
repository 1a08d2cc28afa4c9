/*
 * Closes a match in one synchronous pass followed by a countdown. StartEndBattleProcess fills the
 * shared result model in an order that matters: rewards first, then a row per owned character,
 * then the places over those rows, then the likes that depend on the places. Steps that may fail
 * go through Try, so the countdown is registered even if one of them throws. While
 * EndBattleProcess counts the timer down, player requests and bot coroutines still add likes to
 * the rows; at zero it drops the like subscriptions and announces that the room is completed.
 */
using System.Text;
using ApplicationSystems.DataModels;
using Core.ErrorHandling;
using MasterServer;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// Ends a match: publishes the result to the players and the master, accepts likes for a while, then closes the room even if a step fails.
/// </summary>
public class ManagerEndBattleServerLogic(
    GameInfo gameInfo,
    ManagerControllersPlayerInputs playerInputs,
    ManagerControllerRoles roles,
    ManagerNetworkModelsCharacters characters,
    ManagerNetworkModelGlobalGameData globalGameData,
    ManagerGameStatistic statistic,
    ManagerPostCombatRewards rewards,
    ManagerMatchPlacesCharacters places,
    ManagerNetworkModelMatchResult result,
    ManagerNetworkServerSync sync,
    IManagerPeerToMasterLinker masterLinker,
    World world,
    IProcessAggregator processAggregator,
    IErrorHandler errorHandler,
    ManagerAI bots
)
{
    const string RewardItem = DefinitionConst.ticket_box_tier_1;
    const byte SecondsUntilClose = 20;

    /// <summary>Seconds after which snapshots are sent less often.</summary>
    const int EconomicAfter = 3;

    /// <summary>
    /// Has to match the highest place in the pool below, because bot likes are given by place and
    /// don't check CanBeLiked.
    /// </summary>
    const int LastLikedPlace = 3;
    const int LikesOfCombo = 3;

    /// <summary>The places that bots pick their like from, weighted towards the winner.</summary>
    static readonly byte[] _likePlacesPool = [1, 1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3];

    readonly SubscribeAggregator _subscribeAggregatorForLikes = new();
    bool _processStarted;

    /// <summary>
    /// Runs once per instance. The flag is never reset, so a second call throws before it touches
    /// the result or the network settings.
    /// </summary>
    public void StartEndBattleProcess(bool isDraw, TeamNumber teamWinner)
    {
        if (_processStarted)
            throw new InvalidOperationException(
                $"{nameof(ManagerEndBattleServerLogic)}.{nameof(StartEndBattleProcess)}. Process already startd"
            );
        _processStarted = true;
        // The result rows do not fit into one datagram.
        sync.UpdateGameStateChannel = Channels.UnreliableFragmentedSequenced;
        result.IsDraw = isDraw;
        result.WinnerTeam = teamWinner;
        // Has to run before the rows are built, since AddPlayer copies each player's reward from
        // PlayersRewards. If it fails, players without an entry get a default reward.
        Try(() => rewards.CalcPlayersReward(teamWinner, isDraw));
        // The players come first, so that a bot with the id of a player can't take that player's row.
        foreach (var character in characters.Models.Values.OrderBy(character => bots.IsBotByCharacter(character.ID)))
            Try(() => AddPlayer(character));
        // Needs all the rows, because a place is relative to the other participants, and has to
        // precede StartLikes, which reads Place.
        Try(() => places.CalcPlacesPlayers(result.Players.Values));
        Try(StartLikes);
        // Set before EndBattleProcess is registered, because its loop runs only while the timer is
        // above zero.
        result.Timer.Value = SecondsUntilClose;
        result.MatchIsCompleted.Value = true;
        Try(SendReport);
        globalGameData.BattleEvents.MatchCompleted = true;
        Try(() => globalGameData.BattleEvents.OnMatchCompleted.Dispatch(this, GameEventArgs.Empty));
        processAggregator.RegisterIEnumerateProcessor(EndBattleProcess());
    }

    /// <summary>The player who controls the character, or null if nobody does.</summary>
    public int? GetPlayerIDByCharacterID(ID characterID) => roles.GetRoleByCharacter(characterID)?.Model.OwnerPlayerID;

    /// <summary>
    /// Hands an exception to the error handler instead of rethrowing it, so the next step still
    /// runs. What the failed step had already changed stays. Each character's row gets its own
    /// call, so one failing row doesn't cost the others theirs.
    /// </summary>
    void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }

    void AddPlayer(ModelCharacter character)
    {
        if (FindOwner(character.ID) is not (var owner, var isBot))
        {
            LoggerMatch.LogWarning(
                $"{nameof(ManagerEndBattleServerLogic)}. Character {character.ID} belongs to no player or bot and is left out of the result"
            );
            return;
        }
        result.Players.Add(
            owner,
            new()
            {
                CharacterID = character.ID,
                PlayerName = globalGameData.CharacterNicks.GetSafe(character.ID) ?? "",
                Team = character.Team.Value,
                IsBot = isBot,
                FragCount = statistic.GetCharacterFrags(character.ID),
                DeadCount = statistic.GetCharacterDeaths(character.ID),
                DealDamages = statistic.GetCharacterDealDamage(character.ID),
                TaskTime = statistic.GetCharacterTaskTime(character.ID),
                PostCombatReward = isBot ? default : rewards.PlayersRewards.GetValueOrDefault(owner),
            }
        );
    }

    (int Id, bool IsBot)? FindOwner(ID characterID)
    {
        // Bots are looked up first, so a character known as a bot is entered under its bot id even
        // if a role also refers to it. Null means neither a bot nor a role owner was found.
        if (bots.IsBotByCharacter(characterID))
            return (bots.GetBotIdByCharacterID(characterID), true);
        return GetPlayerIDByCharacterID(characterID) is { } playerID ? (playerID, false) : null;
    }

    void StartLikes()
    {
        // With a limit of 3, place 3 can be liked and place 4 can't. The lower bound excludes a
        // row whose place is still 0 because the ranking failed.
        foreach (var (_, player) in result.Players)
            player.CanBeLiked.Value = player.Place is > 0 and <= LastLikedPlace;
        foreach (var (playerID, input) in playerInputs.Inputs)
            _subscribeAggregatorForLikes.ListenEvent(input.OnReceiveLikeCharacter, (_, args) => ReceiveLikeCharacter(playerID, args.value));
        // Each bot gets its own coroutine and so gives at most one like.
        foreach (var _ in bots.BotIdCharacterMap)
            processAggregator.RegisterIEnumerateProcessor(BotLikeProcess());
    }

    /// <summary>Everybody has one like to give.</summary>
    void ReceiveLikeCharacter(int playerID, ID characterID)
    {
        const string Name = $"{nameof(ManagerEndBattleServerLogic)}.{nameof(ReceiveLikeCharacter)}";
        if (!result.Players.TryGetValue(playerID, out var player))
            LoggerMatch.LogError($"{Name}. Not found playerID: {playerID} in model match result");
        else if (player.LikeTaken.Value)
            return;
        else if (result.Players.Values.FirstOrDefault(player => player.CharacterID == characterID) is not { } liked)
            LoggerMatch.LogError($"{Name}. Not found liked character: {characterID} in model match result");
        else if (liked.CanBeLiked.Value)
        {
            // The like is used up only here, once the target is found and may be liked. A request
            // for an unknown character or for one outside the top places leaves the player free to
            // try again.
            player.LikeTaken.Value = true;
            LikePlayer(liked);
        }
    }

    IEnumerator BotLikeProcess()
    {
        // The wait of about 7 to 11 seconds ends well inside the 20 second countdown, so bot likes
        // arrive while the result is still open. Shortening the countdown has to take this range
        // into account.
        yield return new CoroutineSystemWaitForSeconds(world.Host.Random.Float(7, 11));
        // In a small match the drawn place may not exist, for example place 3 with two
        // participants; that bot then gives no like.
        if (result.TryGetPlayerModelForPlace(_likePlacesPool[world.Host.Random.Int(0, _likePlacesPool.Length)], out var liked))
            LikePlayer(result.Players[liked]);
    }

    static void LikePlayer(ModelPlayerEndBattle player)
    {
        player.Likes.Value++;
        // Integer division raises the index at every third like: 2 likes give 0, 3 give 1 and 7
        // give 2.
        player.LikesComboIndex.Value = (byte)(player.Likes.Value / LikesOfCombo);
    }

    /// <summary>
    /// Reports a rating change for every player in PlayersRewards, but experience and the item only
    /// for those with an experience entry. Someone who left early is therefore sent with a rating
    /// change alone.
    /// </summary>
    void SendReport()
    {
        var report = new MessagePeerMatchEnd();
        var matchID = (int)gameInfo.MatchID;
        var log = new StringBuilder($"Match id:{gameInfo.MatchID} complete.");
        foreach (var (playerID, reward) in rewards.PlayersRewards)
        {
            if (rewards.PlayersExperienceRewards.TryGetValue(playerID, out var experience))
                report.Rewards.Add(
                    new()
                    {
                        MatchId = matchID,
                        PlayerId = playerID,
                        RewardExp = experience,
                        RewardItems = { [RewardItem] = 1 },
                    }
                );
            report.Ratings.Add(
                new()
                {
                    MatchId = matchID,
                    PlayerId = playerID,
                    PvpRatingDelta = reward.RewardMMR,
                }
            );
            // After a failed lookup above, experience is 0, so the log line names no item for that
            // player.
            var items = experience > 0 ? $"[{RewardItem}:1] " : "";
            log.Append($"\nPlayerID: {playerID}. exp: {experience}. rewards: {items}. MMR delta: {reward.RewardMMR}");
        }
        LoggerMatch.LogInfo(log.ToString());
        masterLinker.SendToMaster(NetMasterNetworkMessageTypes.PeerMatchEnd, report);
    }

    IEnumerator EndBattleProcess()
    {
        var second = new CoroutineSystemWaitForSeconds(1);
        // Counting starts at 1, so passed equals the seconds waited when it is compared: sending
        // slows down after the third wait, when the timer has gone from 20 to 17.
        for (var passed = 1; result.Timer.Value > 0; passed++)
        {
            yield return second;
            result.Timer.Value--;
            if (passed == EconomicAfter)
                sync.UpdateGameStateMethod = UpdateNetworkMethod.Economic;
        }
        _subscribeAggregatorForLikes.Unsubscribe();
        LoggerMatch.LogInfo($"{nameof(ManagerEndBattleServerLogic)}. Room completed");
        globalGameData.BattleEvents.OnRoomCompleted_PeerOnly.Dispatch(this, GameEventArgs.Empty);
    }
}
