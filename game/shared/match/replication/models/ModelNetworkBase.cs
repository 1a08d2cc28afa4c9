using App.Network;
using ApplicationSystems;

namespace Game.Match;

/// <summary>
/// A piece of a battle's state that the server sends to its clients: whole, or as the difference to an older copy.
/// Its id and definition travel with the manager that holds it.
/// </summary>
public abstract class ModelNetworkBase : SMessageBase, IModel
{
    public string DefinitionID = "";

    public ID ID { get; set; }

    /// <summary>Without an older copy the reader needs none either.</summary>
    public virtual void SerializeDelta(ModelNetworkBase? from, SNetworkWriter writer) => Serialize(writer);

    public virtual void DeserializeDelta(SNetworkReader reader) => Deserialize(reader);

    public virtual void Copy(ModelNetworkBase source) => throw new NotImplementedException($"Not implemented in: {GetType().Name}");
}
