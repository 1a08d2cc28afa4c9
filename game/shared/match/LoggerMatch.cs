using Core.Logging;

namespace Game.Match;

/// <summary>The course of a battle.</summary>
public class LoggerMatch : Logger<LoggerMatch>;
