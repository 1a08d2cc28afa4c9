namespace MasterServer;

/// <summary>A failed connection attempt, which may be retried.</summary>
public class NetworkException(string message) : Exception(message);
