/*
 * Connects the respawn timers to the snapshots by passing each call on to one
 * ModelRespawnCharacters. The baseline and the copy source are cast to this class, so any other
 * kind of manager raises InvalidCastException.
 */
namespace Game.Match;

public class ManagerNetworkModelsRespawn : IManagerNetworkModels
{
    public byte ManagerID => (byte)NetworkManagersID.ManagerRespawn;

    public ModelRespawnCharacters ModelRespawn { get; } = new();

    public void Deserialize(SNetworkReader reader) => ModelRespawn.Deserialize(reader);

    public void Serialize(SNetworkWriter writer) => ModelRespawn.Serialize(writer);

    public void DeltaDeserialize(SNetworkReader reader) => ModelRespawn.DeserializeDelta(reader);

    public void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer) =>
        ModelRespawn.SerializeDelta(((ManagerNetworkModelsRespawn)from).ModelRespawn, writer);

    public void Copy(IManagerNetworkModels source) => ModelRespawn.Copy(((ManagerNetworkModelsRespawn)source).ModelRespawn);
}
