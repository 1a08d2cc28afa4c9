using Core.Logging;

namespace ApplicationSystems;

public class LoggerLadder : Logger<LoggerLadder>;
