/*
 * Gives each area its own logger class; as each passes itself as the type argument, static state
 * in the generic base is separate per area.
 */
namespace Game.Core.Shared;

public class LoggerSharedLogic : Logger<LoggerSharedLogic>;

public class LoggerBatchManager : Logger<LoggerBatchManager>;

public class LoggerBatchManagerPeer : Logger<LoggerBatchManagerPeer>;

public class LoggerPlayerState : Logger<LoggerPlayerState>;

public class LoggerAuth : Logger<LoggerAuth>;

public class LoggerSession : Logger<LoggerSession>;

public class LoggerCookies : Logger<LoggerCookies>;

public class LoggerRewardTiles : Logger<LoggerRewardTiles>;
