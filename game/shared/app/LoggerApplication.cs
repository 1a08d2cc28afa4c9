using Core.Logging;

namespace App;

public class LoggerApplication : Logger<LoggerApplication>;
