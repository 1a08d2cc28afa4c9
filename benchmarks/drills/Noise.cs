using App.Network;

namespace Benchmarks.Drills;

/// <summary>Makes random and mutated packets.</summary>
static class Noise
{
    public static byte[] Bytes(int maxLength)
    {
        var bytes = new byte[Random.Shared.Next(1, maxLength)];
        Random.Shared.NextBytes(bytes);
        return bytes;
    }

    /// <summary>A copy that is cut short, made longer, or changed in up to three bytes.</summary>
    public static byte[] Mutate(ReadOnlySpan<byte> packet)
    {
        if (packet.IsEmpty || Random.Shared.Next(6) == 0)
            return [.. packet, .. Bytes(40)];
        if (Random.Shared.Next(5) == 0)
            return [.. packet[..Random.Shared.Next(packet.Length)]];
        byte[] copy = [.. packet];
        for (var changes = Random.Shared.Next(1, 4); changes > 0; changes--)
            copy[Random.Shared.Next(copy.Length)] = (byte)Random.Shared.Next(256);
        return copy;
    }

    public static byte[] Serialize(SMessageBase message)
    {
        var writer = new SNetworkWriter();
        writer.Write(message);
        return writer.Buffer[..(int)writer.Position];
    }
}
