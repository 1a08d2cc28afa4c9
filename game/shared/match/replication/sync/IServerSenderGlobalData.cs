namespace Game.Match;

/// <summary>Collects what happens in a battle until the next state is sent.</summary>
public interface IServerSenderGlobalData
{
    /// <summary>Sends everything collected to one client.</summary>
    void SendMessageToClient(ushort connectionID);

    /// <summary>Every client has been told.</summary>
    void Clear();
}
