namespace NotEngineApplication.Network.UDP;

/// <summary>Remembers which ids were seen. Ids come nearly in order, so it keeps little more than the last one.</summary>
sealed class UniqueIDChecker
{
    readonly HashSet<uint> _existIDs = [];

    /// <summary>Every id up to this one was seen.</summary>
    public uint MinIDReceived { get; private set; }

    /// <summary>How many were seen ahead of a gap.</summary>
    public int ItemsCount => _existIDs.Count;

    public bool ExistID(uint id) => id <= MinIDReceived || _existIDs.Contains(id);

    public void Add(uint id)
    {
        if (id <= MinIDReceived)
            throw new ArgumentException($"{nameof(UniqueIDChecker)}. id must be > {nameof(MinIDReceived)}");

        if (id != MinIDReceived + 1)
        {
            _existIDs.Add(id);
            return;
        }

        MinIDReceived = id;
        while (_existIDs.Count > 0 && _existIDs.Remove(MinIDReceived + 1))
            MinIDReceived++;
    }
}
