using App.Network;

namespace Game.Match;

/// <summary>The clients need the match's definition too.</summary>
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
