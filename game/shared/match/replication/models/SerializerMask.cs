using App.Network;

namespace Game.Match;

/// <summary>A change mask that says which fields follow, with the first flag in the lowest bit. Flags beyond its width are lost.</summary>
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

    /// <summary>Writes flags that the caller has collected itself, which is faster.</summary>
    public abstract void WriteAll(uint flags, SNetworkWriter writer);

    public abstract uint ReadAll(SNetworkReader reader);
}
