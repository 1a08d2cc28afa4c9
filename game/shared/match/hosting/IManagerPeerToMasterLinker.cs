using ApplicationSystems.DataModels;
using Game.Match;

namespace MasterServer;

/// <summary>The game server's link to the master, as the application and the battle see it.</summary>
public interface IManagerPeerToMasterLinker : IInitializable, IDisposable
{
    /// <summary>The master assigned a match.</summary>
    IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame { get; }

    /// <summary>The master answered a registration.</summary>
    IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister { get; }

    /// <summary>The master invited a player, for the first time or again.</summary>
    IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember { get; }

    /// <summary>A bot joins the match. The battle console raises it too.</summary>
    IGameEvent<BotMatchMemberArgs> OnReceiveBotMatchMember { get; }

    IGameEvent<GameEventArgs> OnStartMatch { get; }

    /// <summary>Raised with the seconds left until the master closes matchmaking.</summary>
    IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds { get; }

    /// <summary>The players of the match by account. More may come while it runs.</summary>
    IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers { get; }

    /// <summary>The bots that the link has added, by their id.</summary>
    IReadOnlyDictionary<int, BotMatchMemberArgs> BotsMatchMembers { get; }

    void SendToMaster(short id, SMessageBase message);
}

/// <summary>A player or bot that takes part in a match.</summary>
public abstract class MatchMemberArgs : GameEventArgs
{
    public int ID { get; init; }

    public int MMR { get; init; }

    public TeamNumber Team { get; init; }
}

public class PlayerMatchMemberArgs : MatchMemberArgs
{
    public required ModelPlayerState PlayerState { get; init; }
}

public class BotMatchMemberArgs : MatchMemberArgs
{
    public required DefinitionParamsAi BotState { get; init; }
}
