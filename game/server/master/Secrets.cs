using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace MasterServer;

public static class Secrets
{
    /// <summary>Compares exactly, in a time that doesn't tell where two texts differ.</summary>
    public static bool AreEqual(string expected, string given) =>
        CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(expected.AsSpan()), MemoryMarshal.AsBytes(given.AsSpan()));
}
