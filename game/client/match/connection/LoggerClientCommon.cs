using Core.Logging;

namespace Game.Match;

/// <summary>The log tag of the client's match flow.</summary>
public class LoggerClientCommon : Logger<LoggerClientCommon>;
