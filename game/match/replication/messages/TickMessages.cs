using ApplicationSystems;
using App.Network;

namespace Game.Match;

/// <summary>The newest tick whose state a client has.</summary>
public class MessageNetworkUShort : SMessageBase
{
    public ushort Value { get; set; }

    public override void Deserialize(SNetworkReader reader) => Value = reader.ReadUInt16();

    public override void Serialize(SNetworkWriter writer) => writer.Write(Value);
}

/// <summary>A client asks which tick the server has, and hears it.</summary>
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
