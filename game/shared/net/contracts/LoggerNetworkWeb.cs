using Core.Logging;

namespace Game.Core;

/// <summary>The links to and of the master.</summary>
public class LoggerNetworkWeb : Logger<LoggerNetworkWeb>;
