namespace MasterServer;

/// <summary>A connection attempt failed; who waited for it may try again.</summary>
public class NetworkException(string message) : Exception(message);
