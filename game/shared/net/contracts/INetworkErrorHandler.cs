namespace App.Network;

/// <summary>Receives the exceptions that must not escape a transport's update.</summary>
public interface INetworkErrorHandler
{
    void Process(Exception exception);
}
