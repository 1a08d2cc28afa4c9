namespace ApplicationSystems.DataModels;

/// <summary>What it costs to reach a level.</summary>
public class DefinitionUpgradePrice
{
    public short level;
    public short shards;
    public short soft;

    public override string ToString() => $"level:{level} shards:{shards} soft:{soft}";
}
