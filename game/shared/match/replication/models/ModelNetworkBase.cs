namespace Game.Match;

/// <summary>
/// The base of replicated models, which are sent in full or as a delta against a baseline. The manager writes the id and definition.
/// </summary>
public abstract class ModelNetworkBase : SMessageBase, IModel
{
    public string DefinitionID = "";

    public ID ID { get; set; }

    /// <summary>Writes a delta against a baseline. Without one, the reader needs none either.</summary>
    public virtual void SerializeDelta(ModelNetworkBase? from, SNetworkWriter writer) => Serialize(writer);

    public virtual void DeserializeDelta(SNetworkReader reader) => Deserialize(reader);

    public virtual void Copy(ModelNetworkBase source) => throw new NotImplementedException($"Not implemented in: {GetType().Name}");
}
