using System.Security.Cryptography;
using System.Text;

namespace MasterServer;

/// <summary>The number by which the master recognises this game server when it registers again.</summary>
public sealed class PidManager(World world)
{
    /// <summary>The random part keeps a new process from taking over the session of one that had the same process id.</summary>
    public int Pid { get; } =
        BitConverter.ToInt32(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Device.Id(world.Host.Folders)}\n{Device.ProcessId}\n{Guid.NewGuid()}"))
        );
}
