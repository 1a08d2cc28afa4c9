namespace ApplicationSystems;

public class MessageBotInfo : SMessageBase
{
    public int targetMmr;
    public int pvpRating;
    public byte[] botInfo = [];

    public MessageBotInfo() { }

    public MessageBotInfo(int targetMmr) => this.targetMmr = targetMmr;

    public override void Deserialize(SNetworkReader reader)
    {
        targetMmr = reader.ReadInt32();
        pvpRating = reader.ReadInt32();
        botInfo = reader.ReadBlock();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(targetMmr);
        writer.Write(pvpRating);
        writer.WriteBlock(botInfo);
    }
}
