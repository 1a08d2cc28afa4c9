using Core.Logging;

namespace Game.Match;

/// <summary>Players who join a battle and act in it.</summary>
public class LoggerInput : Logger<LoggerInput>;
