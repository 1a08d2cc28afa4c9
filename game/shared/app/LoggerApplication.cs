/*
 * Gives application messages their own logger type, with all behaviour inherited.
 */
namespace App;

public class LoggerApplication : Logger<LoggerApplication>;
