/*
 * Puts the short id of the match definition before the model in a full snapshot. The inherited
 * delta methods add no such id, so a receiver must have it from a full snapshot or a copy.
 */
namespace Game.Match;

/// <summary>A match model manager that also replicates the match's definition id.</summary>
public abstract class ManagerNetworkModelsDefinedMatches<T>(IShortDefinitionManager definitionIdPacker) : ManagerNetworkModelsMatches<T>
    where T : ModelNetworkBase, new()
{
    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(definitionIdPacker.GetShortID(Model.DefinitionID));
        base.Serialize(writer);
    }

    public override void Deserialize(SNetworkReader reader)
    {
        Model.DefinitionID = definitionIdPacker.GetLongID(reader.ReadUInt16());
        base.Deserialize(reader);
    }
}
