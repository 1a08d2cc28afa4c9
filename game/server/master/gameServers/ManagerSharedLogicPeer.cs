namespace MasterServer;

/// <summary>The commands that a game server sends its master. Both sides use this table.</summary>
public sealed class ManagerSharedLogicPeer : ManagerSharedLogicBase<ContextSharedPeer>
{
    public ManagerSharedLogicPeer(ContextSharedPeer context, IPlayerRequestExecute playerRequests)
        : base(context)
    {
        RegisterCommand(new SharedCommandPeerChangeState());
        RegisterCommand(new SharedCommandPeerToPlayerExecutor(playerRequests));
    }
}
