namespace ApplicationSystems;

public class LoggerLadder : Logger<LoggerLadder>;
