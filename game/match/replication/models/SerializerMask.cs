using App.Network;

namespace Game.Match;

/// <summary>
/// Says in front of a message which of its fields follow: one flag after the other, the first in the lowest bit.
/// Flags beyond the width of the mask are lost.
/// </summary>
public abstract class SerializerMask
{
    uint _next;

    public bool IsEmpty => Flags == 0;

    protected uint Flags { get; private set; }

    public void StartRead(SNetworkReader reader) => Start(ReadMask(reader));

    public bool Read()
    {
        var flag = (Flags & _next) != 0;
        _next <<= 1;
        return flag;
    }

    public void StartWrite() => Start(0);

    public void Write(bool flag)
    {
        if (flag)
            Flags |= _next;
        _next <<= 1;
    }

    public abstract void EndWrite(SNetworkWriter writer);

    /// <summary>Back to the first flag, to read what was written or read.</summary>
    public void Rewind() => _next = 1;

    protected abstract uint ReadMask(SNetworkReader reader);

    void Start(uint flags) => (Flags, _next) = (flags, 1);
}

public sealed class SerializerByteMask : SerializerMask
{
    public override void EndWrite(SNetworkWriter writer) => writer.Write((byte)Flags);

    protected override uint ReadMask(SNetworkReader reader) => reader.ReadByte();
}

public sealed class SerializerShortMask : SerializerMask
{
    public override void EndWrite(SNetworkWriter writer) => writer.Write((ushort)Flags);

    protected override uint ReadMask(SNetworkReader reader) => reader.ReadUInt16();
}
