namespace Game.Match;

/// <summary>The log tag of state replication.</summary>
public class LoggerManagerModel : Logger<LoggerManagerModel>;
