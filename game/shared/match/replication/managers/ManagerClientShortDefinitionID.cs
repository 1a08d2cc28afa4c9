namespace Game.Match;

/// <summary>Knows what the server told it.</summary>
public class ManagerClientShortDefinitionID : ShortDefinitionIds, IShortDefinitionClientManager
{
    public void Init(IReadOnlyDictionary<string, ushort> stringIDToShortIDMap) => Fill(stringIDToShortIDMap);
}
