/*
 * Each class passes itself to Logger as the type argument, so static state declared in that
 * generic base is separate for each.
 */
namespace MasterServer;

public class LoggerDatabase : Logger<LoggerDatabase>;

public class LoggerLadderNewbies : Logger<LoggerLadderNewbies>;

public class LoggerLadderPatternMapAndBots : Logger<LoggerLadderPatternMapAndBots>;

public class LoggerModerator : Logger<LoggerModerator>;

public class LoggerPeerRequestHandler : Logger<LoggerPeerRequestHandler>;

public class LoggerShopItemCalculator : Logger<LoggerShopItemCalculator>;

public class LoggerChatBot : Logger<LoggerChatBot>;
