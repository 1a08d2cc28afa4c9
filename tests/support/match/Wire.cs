using App.Network;

namespace Tests.Replication;

public static class Wire
{
    public static string Hex(Action<SNetworkWriter> write)
    {
        SNetworkWriter writer = new();
        write(writer);
        return Convert.ToHexString(writer.ToArray());
    }

    public static SNetworkReader Reader(string hex) => new(Convert.FromHexString(hex));

    public static ID Id(int number) => new((ushort)number);
}
