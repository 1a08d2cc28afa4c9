using ApplicationSystems.DataModels;
using Game.Match;

namespace MasterServer;

/// <summary>Stands in for the link to the master when a client hosts the match. The local player is its only player.</summary>
public class ManagerLocalHostPeerToMasterLinker(ModelPlayerState playerState) : IManagerPeerToMasterLinker
{
    const int LocalRating = 1000;

    readonly Dictionary<int, PlayerMatchMemberArgs> _matchMembers = [];
    readonly Dictionary<int, BotMatchMemberArgs> _botsMatchMembers = [];

    public IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame { get; } = new GameEvent<GameEventSimpleArg<GameInfo>>();
    public IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister { get; } =
        new GameEvent<GameEventSimpleArg<MessagePeerRegister>>();
    public IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember { get; } = new GameEvent<PlayerMatchMemberArgs>();

    /// <summary>Whoever wants a bot in the match raises this; the link itself raises none of its events.</summary>
    public IGameEvent<BotMatchMemberArgs> OnReceiveBotMatchMember { get; } = new GameEvent<BotMatchMemberArgs>();

    public IGameEvent<GameEventArgs> OnStartMatch { get; } = new GameEvent<GameEventArgs>();
    public IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds { get; } = new GameEvent<GameEventSimpleArg<byte>>();
    public IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers => _matchMembers;
    public IReadOnlyDictionary<int, BotMatchMemberArgs> BotsMatchMembers => _botsMatchMembers;

    public void Initialize()
    {
        OnReceiveBotMatchMember.AddSubscription(HandleBot);
        _matchMembers.Add(
            playerState.playerId,
            new()
            {
                ID = playerState.playerId,
                Team = TeamNumber.First,
                MMR = LocalRating,
                PlayerState = playerState,
            }
        );
    }

    public void Dispose()
    {
        OnReceiveBotMatchMember.RemoveSubscription(HandleBot);
        _matchMembers.Clear();
    }

    public void SendToMaster(short id, SMessageBase message) { }

    /// <summary>There is no master to run a command, so there is no result.</summary>
    public SlExecutionResult? ExecuteCommand(string commandKey, ISharedCommandArgs args) => null;

    /// <inheritdoc cref="ExecuteCommand(string, ISharedCommandArgs)"/>
    public SlExecutionResult? ExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => null;

    /// <inheritdoc cref="ExecuteCommand(string, ISharedCommandArgs)"/>
    public SlExecutionResult? CanExecuteCommand<T>(ISharedCommandArgs args)
        where T : ISharedCommand => null;

    void HandleBot(object sender, BotMatchMemberArgs bot) => _botsMatchMembers.Add(bot.ID, bot);
}
