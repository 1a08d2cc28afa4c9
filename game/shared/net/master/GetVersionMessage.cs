namespace ApplicationSystems;

/// <summary>Asks for the project version that the master serves, and the answer.</summary>
public class GetVersionMessage : SMessageBase
{
    public int version;

    public GetVersionMessage() { }

    public GetVersionMessage(int version) => this.version = version;

    public override void Deserialize(SNetworkReader reader) => version = reader.ReadInt32();

    public override void Serialize(SNetworkWriter writer) => writer.Write(version);
}
