namespace Game.Match;

/// <summary>The log tag of the match simulation.</summary>
public class LoggerMatch : Logger<LoggerMatch>;
