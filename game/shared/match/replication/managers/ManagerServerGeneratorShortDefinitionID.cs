namespace Game.Match;

/// <summary>Assigns a short id to every definition of the battle.</summary>
public class ManagerServerGeneratorShortDefinitionID(IDefinitionHolder definitionHolder) : ShortDefinitionIds
{
    public override void Initialize() =>
        Fill(definitionHolder.Select((pair, index) => KeyValuePair.Create(pair.Key, checked((ushort)index))));
}
