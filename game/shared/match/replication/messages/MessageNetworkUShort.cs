namespace Game.Match;

/// <summary>Acknowledges the newest tick that a client has received.</summary>
public class MessageNetworkUShort : SMessageBase
{
    public ushort Value { get; set; }

    public override void Deserialize(SNetworkReader reader) => Value = reader.ReadUInt16();

    public override void Serialize(SNetworkWriter writer) => writer.Write(Value);
}
