namespace Game.Core;

/// <summary>The log tag of the master protocol's connections.</summary>
public class LoggerNetworkWeb : Logger<LoggerNetworkWeb>;
