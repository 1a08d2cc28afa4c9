/*
 * Passes reading, writing and comparing on to one model that lives as long as the manager.
 * Baselines and copy sources are cast, so they must be managers of the same model type. Subclasses
 * supply the section id, and ManagerNetworkModelsDefinedMatches extends the full form by a
 * definition id.
 */
namespace Game.Match;

/// <summary>Holds the single model of the match itself.</summary>
public abstract class ManagerNetworkModelsMatches<T> : IManagerNetworkModels, IManagerNetworkModelMatches
    where T : ModelNetworkBase, new()
{
    public T Model { get; } = new();

    public ModelNetworkBase BaseModel => Model;

    public abstract byte ManagerID { get; }

    public virtual void Serialize(SNetworkWriter writer) => Model.Serialize(writer);

    public virtual void Deserialize(SNetworkReader reader) => Model.Deserialize(reader);

    public void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer) =>
        Model.SerializeDelta(((ManagerNetworkModelsMatches<T>)from).Model, writer);

    public void DeltaDeserialize(SNetworkReader reader) => Model.DeserializeDelta(reader);

    public void Copy(IManagerNetworkModels source)
    {
        var other = ((ManagerNetworkModelsMatches<T>)source).Model;
        // The manager adds no definition id to deltas, so the copy takes it from the source.
        Model.DefinitionID = other.DefinitionID;
        Model.Copy(other);
    }
}

public class ManagerNetworkModelsMatchCapturePoint(IShortDefinitionManager definitionIdPacker)
    : ManagerNetworkModelsDefinedMatches<ModelMatchCapturePoint>(definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerMatchCapturePoint;
}

public class ManagerNetworkModelsMatchTeamFight(IShortDefinitionManager definitionIdPacker)
    : ManagerNetworkModelsDefinedMatches<ModelMatchTeamFight>(definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerMatchTeamFight;
}

/// <summary>
/// Derives from the base directly, so this manager puts no short definition id before the model.
/// </summary>
public class ManagerNetworkModelsMatchZombieEscape : ManagerNetworkModelsMatches<ModelMatchZombieEscape>
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerMatchZombieEscape;
}
