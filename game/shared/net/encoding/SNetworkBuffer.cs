/*
 * Holds the bytes of messages being read or written, with one cursor for both directions. Reads
 * are limited by End and throw beyond it, while writes are limited by the array's length and
 * enlarge it. SetOffset marks where a message begins and SeekZero returns there, so a body can be
 * read again.
 */
namespace App.Network;

/// <summary>A byte array with a cursor. The array is shared with the caller until the buffer grows.</summary>
public sealed class SNetworkBuffer
{
    const int DEFAULT_BUFFER_SIZE = 64;
    const float EXTEND_FACTOR = 1.5f;
    const int SuspiciousSize = 134_217_728;

    byte[] _buffer;
    uint _end;

    public SNetworkBuffer()
        : this(new byte[DEFAULT_BUFFER_SIZE]) { }

    public SNetworkBuffer(byte[] buffer)
    {
        _buffer = buffer;
        _end = (uint)buffer.Length;
    }

    public uint Position { get; private set; }

    /// <summary>Where the current message begins.</summary>
    public uint Offset { get; private set; }

    public byte[] Buffer => _buffer;

    public uint Length => (uint)_buffer.Length;

    /// <summary>The end of the readable data. The array may hold older packets beyond it.</summary>
    public uint End => _end;

    /// <summary>True after an attempt to read beyond the end.</summary>
    public bool IsOverrun { get; private set; }

    public void SetOffset(uint offset) => Position = Offset = offset;

    public void SeekZero() => Position = Offset;

    /// <summary>
    /// Offset is kept, so reading starts at the old offset in the new array. End is reset to the
    /// full length, so SetEnd must come after this call when the data fills only part of the array.
    /// </summary>
    public void Replace(byte[] buffer)
    {
        _buffer = buffer;
        _end = (uint)buffer.Length;
        Position = Offset;
        IsOverrun = false;
    }

    public void SetEnd(uint end)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(end, Length);
        _end = end;
    }

    public byte ReadByte()
    {
        var position = Position;
        if (position >= _end)
            ThrowOutOfRange(1, 1);

        Position = position + 1;
        return _buffer[position];
    }

    public void ReadBytes(byte[] destination, uint count)
    {
        // Checked against the destination too, so one that is too small throws before the cursor
        // moves.
        CheckForBytes(count, (uint)destination.Length);
        ReadSpan(count).CopyTo(destination);
    }

    /// <summary>Returns the next bytes without copying, valid until the array is written again.</summary>
    public ReadOnlySpan<byte> ReadSpan(uint count)
    {
        CheckForBytes(count, count);
        var span = new ReadOnlySpan<byte>(_buffer, (int)Position, (int)count);
        Position += count;
        return span;
    }

    public void WriteByte(byte b)
    {
        WriteCheckForSpace(1);
        _buffer[Position++] = b;
    }

    public void WriteByte2(byte b0, byte b1)
    {
        var span = WriteSpan(2);
        // Starting with the highest index lets the JIT drop the bounds checks on the lower ones;
        // b0 still ends up first in the buffer.
        span[1] = b1;
        span[0] = b0;
    }

    public void WriteByte4(byte b0, byte b1, byte b2, byte b3)
    {
        var span = WriteSpan(4);
        span[3] = b3;
        span[2] = b2;
        span[1] = b1;
        span[0] = b0;
    }

    public void WriteByte8(byte b0, byte b1, byte b2, byte b3, byte b4, byte b5, byte b6, byte b7)
    {
        var span = WriteSpan(8);
        span[7] = b7;
        span[6] = b6;
        span[5] = b5;
        span[4] = b4;
        span[3] = b3;
        span[2] = b2;
        span[1] = b1;
        span[0] = b0;
    }

    /// <summary>
    /// The source span is built first, so a source shorter than count throws before the cursor
    /// moves.
    /// </summary>
    public void WriteBytes(byte[] source, ushort count) => new ReadOnlySpan<byte>(source, 0, count).CopyTo(WriteSpan(count));

    /// <summary>Room for the next bytes, which the caller fills at once.</summary>
    public Span<byte> WriteSpan(ushort count)
    {
        WriteCheckForSpace(count);
        var span = new Span<byte>(_buffer, (int)Position, count);
        Position += count;
        return span;
    }

    /// <summary>Grows so that at least one byte stays free behind the next <paramref name="count"/>.</summary>
    public void WriteCheckForSpace(ushort count)
    {
        // With 64 bytes, position 60 and count 4, the sum 64 reaches the length and the array
        // grows, although the bytes would just fit.
        if (Position + count >= _buffer.Length)
            Grow(Position + count);
    }

    public override string ToString() => $"SNetworkBuffer sz:{Length} pos:{Position}";

    void Grow(uint needed)
    {
        // Grows by half until the length exceeds the need: from 64 bytes with 200 needed it goes
        // through 96 and 144 to 216.
        var length = Extended(_buffer.Length);
        while (needed >= length)
        {
            length = Extended(length);
            if (length > SuspiciousSize)
                LoggerEngineNet.LogWarning($"NetworkBuffer size is {length}. bytes!");
        }

        // Resizing allocates a new array, so spans and Buffer references taken earlier still point
        // to the old one.
        Array.Resize(ref _buffer, length);
        // End now covers the whole array, including bytes not yet written, so the amount written
        // is told by Position, not by End.
        _end = (uint)length;
    }

    /// <summary>
    /// A length of 0 would stay 0 when multiplied and Grow would loop forever, so it starts at the
    /// default size. A result beyond int throws an OverflowException.
    /// </summary>
    static int Extended(int length) => length == 0 ? DEFAULT_BUFFER_SIZE : checked((int)MathF.Ceiling(length * EXTEND_FACTOR));

    void CheckForBytes(uint count, uint destination)
    {
        // Position is compared first because the unsigned subtraction would wrap if it were past
        // the end. Comparing count with the remainder avoids an overflowing sum: at position 8 of
        // 10, a count of uint.MaxValue would add up to 7 and pass.
        if (count > destination || Position > _end || count > _end - Position)
            ThrowOutOfRange(count, destination);
    }

    void ThrowOutOfRange(uint count, uint destination)
    {
        IsOverrun = true;
        throw new IndexOutOfRangeException(
            $"NetworkReader:ReadBytes out of range. Buffer: {destination}. Count: {count}, position: {Position}. {this}"
        );
    }
}
