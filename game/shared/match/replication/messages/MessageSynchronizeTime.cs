using App.Network;
using ApplicationSystems;

namespace Game.Match;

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
