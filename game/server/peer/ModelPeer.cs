namespace MasterServer;

/// <summary>What a game server knows of its master and its match.</summary>
public sealed class ModelPeer(ConfigPeer config) : IMasterConnectionInfo
{
    public NetConnectionInfo ConfigMasterConnect { get; } = new() { ip = config.masterIp, port = config.masterPort };
    public string Login { get; } = config.login;
    public string Password { get; } = config.password;
    public Regions CurrentRegion { get; } = config.region;

    /// <summary>Replaced when the master assigns a match.</summary>
    public GameInfo GameInfo { get; set; } = new() { ip = config.thisMachineIp };
}
