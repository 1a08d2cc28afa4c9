using App.Network;

namespace Tests.Net;

/// <summary>A message whose body is just these bytes.</summary>
sealed class Bytes : SMessageBase
{
    public byte[] Value = [];

    public override void Serialize(SNetworkWriter writer) => writer.Write(Value, Value.Length);

    public override void Deserialize(SNetworkReader reader) => Value = reader.ReadBytes((int)reader.Remaining);
}
