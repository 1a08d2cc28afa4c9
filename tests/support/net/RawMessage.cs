using App.Network;

namespace Tests.Net;

/// <summary>A message whose body is any bytes.</summary>
public sealed class RawMessage(byte[] body) : SMessageBase
{
    public override void Serialize(SNetworkWriter writer) => writer.Write(body, body.Length);
}
