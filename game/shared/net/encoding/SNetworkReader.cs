using System.Buffers.Binary;
using System.Text;

namespace App.Network;

/// <summary>Reads what a <see cref="SNetworkWriter"/> wrote. Reading past the last received byte throws.</summary>
public sealed class SNetworkReader
{
    readonly SNetworkBuffer _buffer;

    public SNetworkReader() => _buffer = new SNetworkBuffer();

    public SNetworkReader(byte[] buffer) => _buffer = new SNetworkBuffer(buffer);

    public uint Position => _buffer.Position;

    /// <summary>Where the readable bytes end, counted like <see cref="Position"/>.</summary>
    public uint Length => _buffer.End;

    /// <summary>Bytes not read yet.</summary>
    public uint Remaining => _buffer.End > _buffer.Position ? _buffer.End - _buffer.Position : 0;

    /// <summary>True after an attempt to read beyond the received bytes.</summary>
    public bool IsOverrun => _buffer.IsOverrun;

    public void SeekZero() => _buffer.SeekZero();

    public void SetOffset(uint offset) => _buffer.SetOffset(offset);

    public void ReplaceBuffer(byte[] buffer) => ReplaceBuffer(buffer, 0);

    public void ReplaceBuffer(byte[] buffer, uint offset) => ReplaceBuffer(buffer, offset, (uint)buffer.Length);

    /// <summary>Reads from the offset on and no further than the end, whatever the array holds behind it.</summary>
    public void ReplaceBuffer(byte[] buffer, uint offset, uint end)
    {
        _buffer.Replace(buffer);
        _buffer.SetOffset(offset);
        _buffer.SetEnd(end);
    }

    public byte ReadByte() => _buffer.ReadByte();

    public sbyte ReadSByte() => (sbyte)_buffer.ReadByte();

    public char ReadChar() => (char)_buffer.ReadByte();

    public bool ReadBoolean() => _buffer.ReadByte() == 1;

    public short ReadInt16() => BinaryPrimitives.ReadInt16LittleEndian(_buffer.ReadSpan(2));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(_buffer.ReadSpan(2));

    public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(_buffer.ReadSpan(4));

    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32LittleEndian(_buffer.ReadSpan(4));

    public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(_buffer.ReadSpan(8));

    public ulong ReadUInt64() => BinaryPrimitives.ReadUInt64LittleEndian(_buffer.ReadSpan(8));

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(_buffer.ReadSpan(4));

    public Vector2 ReadVector2() => new(ReadSingle(), ReadSingle());

    public Vector3 ReadVector3() => new(ReadSingle(), ReadSingle(), ReadSingle());

    /// <summary>Reads a string. If it equals the known one, that instance is returned without allocating.</summary>
    public string ReadString(string? known = null)
    {
        var count = ReadUInt16();
        if (count == ushort.MaxValue)
            throw new IndexOutOfRangeException($"ReadString() too long: {count}");

        var bytes = _buffer.ReadSpan(count);
        return known != null && IsText(known, bytes) ? known : Encoding.UTF8.GetString(bytes);
    }

    public byte[] ReadBytes(int count)
    {
        if (count < 0)
            throw new IndexOutOfRangeException($"NetworkReader ReadBytes {count}");

        return _buffer.ReadSpan((uint)count).ToArray();
    }

    public byte[] ReadBytesAndSize() => ReadBytes(ReadUInt16());

    public T ReadMessage<T>()
        where T : SMessageBase, new()
    {
        var message = new T();
        message.Deserialize(this);
        return message;
    }

    static bool IsText(string text, ReadOnlySpan<byte> bytes)
    {
        Span<byte> encoded = stackalloc byte[256];
        return Encoding.UTF8.TryGetBytes(text, encoded, out var count) && bytes.SequenceEqual(encoded[..count]);
    }
}
