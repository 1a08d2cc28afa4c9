namespace Game.Match;

/// <summary>Collects battle events until the next snapshot is sent.</summary>
public interface IServerSenderGlobalData
{
    /// <summary>Sends everything collected to one client.</summary>
    void SendMessageToClient(ushort connectionID);

    /// <summary>Drops the collected events after every client has been sent them.</summary>
    void Clear();
}
