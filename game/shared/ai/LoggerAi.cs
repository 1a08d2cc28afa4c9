/*
 * Gives bot code its own logger, and an exception that carries its cause.
 */
namespace Game.Match;

public class LoggerAi : Logger<LoggerAi>;

public class ExceptionAiTask(string message, Exception innerException) : Exception(message, innerException);
