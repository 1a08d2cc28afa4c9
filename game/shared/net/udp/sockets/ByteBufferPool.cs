namespace NotEngineApplication.Network;

/// <summary>Keeps arrays of 16, 32, 64 … 65,536 bytes. Longer ones are made fresh and not kept.</summary>
sealed class ByteBufferPool
{
    const int SmallestBits = 4;
    const int LargestBits = 16;

    // Caps the memory retained after a burst.
    const int KeptBytesOfOneSize = 4 * 1024 * 1024;

    readonly Stack<byte[]>[] _free = [.. Enumerable.Range(0, LargestBits - SmallestBits + 1).Select(_ => new Stack<byte[]>())];

    /// <summary>An array of at least this length, not cleared.</summary>
    public byte[] Get(int minLength)
    {
        if (minLength > 1 << LargestBits)
            return new byte[minLength];

        var size = SizeClass(minLength);
        return _free[size].TryPop(out var buffer) ? buffer : new byte[1 << (size + SmallestBits)];
    }

    public void Put(byte[] buffer)
    {
        if (buffer.Length > 1 << LargestBits)
            return;

        var free = _free[SizeClass(buffer.Length)];
        if (free.Count * buffer.Length < KeptBytesOfOneSize)
            free.Push(buffer);
    }

    static int SizeClass(int length) => Math.Max(0, 32 - BitOperations.LeadingZeroCount((uint)Math.Max(length, 1) - 1) - SmallestBits);
}
