namespace Game.Match;

/// <summary>The short id table received from the server.</summary>
public class ManagerClientShortDefinitionID : ShortDefinitionIds, IShortDefinitionClientManager
{
    public void Init(IReadOnlyDictionary<string, ushort> stringIDToShortIDMap) => Fill(stringIDToShortIDMap);
}
