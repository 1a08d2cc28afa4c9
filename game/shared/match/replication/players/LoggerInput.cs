namespace Game.Match;

/// <summary>The log tag of player connections and input.</summary>
public class LoggerInput : Logger<LoggerInput>;
