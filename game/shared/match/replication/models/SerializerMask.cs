using App.Network;

namespace Game.Match;

/// <summary>
/// Says in front of a message which of its fields follow: one flag after the other, the first in the lowest bit.
/// Flags beyond the width of the mask are lost.
/// </summary>
public abstract class SerializerMask
{
    uint _flags;
    uint _next;

    public void StartRead(SNetworkReader reader)
    {
        _flags = ReadAll(reader);
        _next = 1;
    }

    public bool Read()
    {
        var flag = (_flags & _next) != 0;
        _next <<= 1;
        return flag;
    }

    public void StartWrite()
    {
        _flags = 0;
        _next = 1;
    }

    public void Write(bool flag)
    {
        if (flag)
            _flags |= _next;
        _next <<= 1;
    }

    public void EndWrite(SNetworkWriter writer) => WriteAll(_flags, writer);

    /// <summary>For who keeps the flags in a number of his own, which is faster.</summary>
    public abstract void WriteAll(uint flags, SNetworkWriter writer);

    public abstract uint ReadAll(SNetworkReader reader);
}
