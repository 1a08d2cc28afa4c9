using Core.Logging;

namespace Game.Match;

/// <summary>Replication of a battle's state.</summary>
public class LoggerManagerModel : Logger<LoggerManagerModel>;
