/*
 * Carries an address and port, empty and 0 until filled in.
 */
namespace Game.Core;

public class NetConnectionInfo
{
    public string ip = "";
    public int port;
}
