namespace Game.Core.Shared;

/// <summary>A command's name and any listed message as its arguments, without the length prefix of <see cref="MessageSharedCommand"/>.</summary>
public class MessageCommand : SMessageBase
{
    public string name = "";
    public SMessageBase args = new SharedArgsMessage();

    public override void Deserialize(SNetworkReader reader)
    {
        name = reader.ReadString();
        args = WireNames.Create<SMessageBase>(reader.ReadString());
        args.Deserialize(reader);
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(name);
        writer.Write(WireNames.OfClass(args.GetType()));
        writer.Write(args);
    }
}
