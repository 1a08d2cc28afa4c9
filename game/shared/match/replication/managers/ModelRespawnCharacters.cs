/*
 * Replicates a table of ids and seconds as a one-byte count followed by pairs. A full read clears
 * the table and then uses the delta reader, as both forms share that layout. A delta holds only
 * new or changed entries and cannot express a removal, so entries have to stay in the table.
 */
namespace Game.Match;

/// <summary>The seconds until each dead character may respawn. An entry stays at 0 afterwards.</summary>
public class ModelRespawnCharacters : ModelNetworkBase
{
    readonly Dictionary<ID, byte> _cachedDictionary = [];

    public Dictionary<ID, byte> CharactersRespawnTimer { get; } = [];

    public override void Serialize(SNetworkWriter writer) => Write(CharactersRespawnTimer, writer);

    public override void Deserialize(SNetworkReader reader)
    {
        CharactersRespawnTimer.Clear();
        DeserializeDelta(reader);
    }

    /// <summary>
    /// For example, with 5 and 0 in the baseline and 4 and 0 now, only the entry with 4 is written.
    /// A null baseline selects all.
    /// </summary>
    public override void SerializeDelta(ModelNetworkBase? from, SNetworkWriter writer)
    {
        var older = ((ModelRespawnCharacters?)from)?.CharactersRespawnTimer;
        _cachedDictionary.Clear();
        foreach (var (id, seconds) in CharactersRespawnTimer)
            if (older is null || !older.TryGetValue(id, out var past) || past != seconds)
                _cachedDictionary.Add(id, seconds);
        Write(_cachedDictionary, writer);
    }

    public override void DeserializeDelta(SNetworkReader reader)
    {
        // C# evaluates the index before the assigned value, so the id is read before the seconds,
        // as Write puts them.
        for (var left = reader.ReadByte(); left > 0; left--)
            CharactersRespawnTimer[reader.ReadID()] = reader.ReadByte();
    }

    public override void Copy(ModelNetworkBase source)
    {
        CharactersRespawnTimer.Clear();
        foreach (var (id, seconds) in ((ModelRespawnCharacters)source).CharactersRespawnTimer)
            CharactersRespawnTimer.Add(id, seconds);
    }

    static void Write(Dictionary<ID, byte> timers, SNetworkWriter writer)
    {
        writer.Write((byte)timers.Count);
        foreach (var (id, seconds) in timers)
        {
            writer.Write(id);
            writer.Write(seconds);
        }
    }
}
