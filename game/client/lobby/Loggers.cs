/*
 * Two separate log channels, told apart by their type alone.
 */
using Core.Logging;

namespace Client;

public class LoggerLobby : Logger<LoggerLobby>;

public class LoggerPopups : Logger<LoggerPopups>;
