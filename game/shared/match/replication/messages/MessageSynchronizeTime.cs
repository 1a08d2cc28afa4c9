namespace Game.Match;

/// <summary>A clock synchronisation request, and the answer with the server's tick.</summary>
public class MessageSynchronizeTime : SMessageBase
{
    /// <summary>The number of the request. The answer has the same.</summary>
    public byte Value { get; set; }

    public ID WorldID { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        Value = reader.ReadByte();
        WorldID = reader.ReadID();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Value);
        writer.Write(WorldID);
    }
}
