using App.Network;

namespace Game.Match;

/// <summary>The newest tick whose state a client has.</summary>
public class MessageNetworkUShort : SMessageBase
{
    public ushort Value { get; set; }

    public override void Deserialize(SNetworkReader reader) => Value = reader.ReadUInt16();

    public override void Serialize(SNetworkWriter writer) => writer.Write(Value);
}
