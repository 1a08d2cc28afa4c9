/*
 * Builds the master's address once, at construction; DoNetClientConnect reads ip and port from it
 * later.
 */
namespace ApplicationSystems;

public interface IMasterConnectionInfo
{
    NetConnectionInfo ConfigMasterConnect { get; }
}

public class MasterConnectionInfo(string ip = "", int port = 0) : IMasterConnectionInfo
{
    public NetConnectionInfo ConfigMasterConnect { get; } = new() { ip = ip, port = port };
}
