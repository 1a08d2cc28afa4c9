/*
 * Describes a listening endpoint, by default loopback on port 7777; the master's web variant
 * changes only the port.
 */
namespace Game.Core;

/// <summary>Where a server listens.</summary>
public class NetConfig
{
    public string ip = "127.0.0.1";
    public int port = 7777;

    public static NetConfig DefaultMasterWeb() => new() { port = 7779 };
}
