namespace Game.Match;

/// <summary>A change mask that says which fields follow, with the first flag in the lowest bit. Flags beyond its width are lost.</summary>
public abstract class SerializerMask
{
    uint _flags;
    uint _next;

    /// <summary>The number of its flags.</summary>
    public abstract int Width { get; }

    public void StartRead(SNetworkReader reader) => StartRead(ReadAll(reader));

    /// <summary>Starts on a mask that the caller has already read.</summary>
    public void StartRead(uint mask)
    {
        _flags = mask;
        _next = 1;
    }

    public bool Read() => ReadBool(_flags);

    /// <summary>The next flag, taken from the given mask instead of the stored one.</summary>
    public bool ReadBool(uint mask)
    {
        var flag = (mask & _next) != 0;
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
