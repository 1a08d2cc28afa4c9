namespace Game.Definitions;

/// <summary>A definition that others must list, which is checked when all files are loaded.</summary>
public interface IListedDefinition
{
    /// <summary>A sentence for each missing entry, without its subject: "needs a row in shop.json".</summary>
    IEnumerable<string> FindMissingEntries(IDefinitionHolder definitions);
}
