namespace Game.Match;

/// <summary>Maps definition ids to 16-bit ids that the server assigns for one battle.</summary>
public interface IShortDefinitionManager : IInitializable, IDisposable
{
    ushort GetShortID(string definitionID);
    string GetLongID(ushort definitionShortID);
    IReadOnlyDictionary<string, ushort> StringIDToShortIDMap { get; }
}

public interface IShortDefinitionClientManager : IShortDefinitionManager
{
    /// <summary>Replaces the whole table.</summary>
    void Init(IReadOnlyDictionary<string, ushort> stringIDToShortIDMap);
}
