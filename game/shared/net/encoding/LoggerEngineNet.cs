namespace Game.Core;

/// <summary>The log tag of the battle's transport.</summary>
public class LoggerEngineNet : Logger<LoggerEngineNet>;
