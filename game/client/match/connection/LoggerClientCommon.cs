using Core.Logging;

namespace Game.Match;

/// <summary>The client's way through a match.</summary>
public class LoggerClientCommon : Logger<LoggerClientCommon>;
