using Engine;

namespace Game.Match;

/// <summary>Definitions travel as numbers that hold for one battle; the server gives them out.</summary>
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
