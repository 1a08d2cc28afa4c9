/*
 * Keeps two dictionaries in step, both replaced only by Fill; subclasses decide when it runs and
 * where the ids come from.
 */
namespace Game.Match;

/// <summary>A two-way map between definition ids and short ids.</summary>
public abstract class ShortDefinitionIds : IShortDefinitionManager
{
    readonly Dictionary<string, ushort> _stringIDToShortIDMap = [];
    readonly Dictionary<ushort, string> _shortIDToStringIDMap = [];

    public IReadOnlyDictionary<string, ushort> StringIDToShortIDMap => _stringIDToShortIDMap;

    /// <summary>
    /// Throws KeyNotFoundException for an id that is not in the table, so Fill must have run first.
    /// </summary>
    public ushort GetShortID(string definitionID) => _stringIDToShortIDMap[definitionID];

    public string GetLongID(ushort definitionShortID) => _shortIDToStringIDMap[definitionShortID];

    public virtual void Initialize() { }

    public virtual void Dispose() { }

    /// <summary>
    /// Clears both maps before it enumerates the argument, so that must not be this object's own
    /// StringIDToShortIDMap.
    /// </summary>
    protected void Fill(IEnumerable<KeyValuePair<string, ushort>> ids)
    {
        _stringIDToShortIDMap.Clear();
        _shortIDToStringIDMap.Clear();
        foreach (var (longID, shortID) in ids)
        {
            _stringIDToShortIDMap[longID] = shortID;
            _shortIDToStringIDMap[shortID] = longID;
        }
    }
}
