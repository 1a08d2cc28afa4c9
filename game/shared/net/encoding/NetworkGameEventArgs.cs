namespace Core.EventSystem;

/// <summary>Event arguments that can also be sent as a message.</summary>
public class NetworkGameEventArgs : SMessageBase, IEventArgs
{
    public static NetworkGameEventArgs Empty => new();
}
