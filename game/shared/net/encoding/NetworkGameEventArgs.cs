using App.Network;

namespace Core.EventSystem;

/// <summary>What an event hands to its handlers can travel too.</summary>
public class NetworkGameEventArgs : SMessageBase, IEventArgs
{
    public static NetworkGameEventArgs Empty => new();
}
