using Core.Logging;

namespace Game.Core;

/// <summary>Messages of a battle and the connections that carry them.</summary>
public class LoggerEngineNet : Logger<LoggerEngineNet>;
