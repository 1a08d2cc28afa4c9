namespace ApplicationSystems;

public class MessagePlayerRatingArgs : SMessageBase
{
    public int accId;
    public bool isBot;
    public int pvpRating;

    public override void Deserialize(SNetworkReader reader)
    {
        accId = reader.ReadInt32();
        isBot = reader.ReadBoolean();
        pvpRating = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(accId);
        writer.Write(isBot);
        writer.Write(pvpRating);
    }

    public override string ToString() => $"accId:{accId} isBot:{isBot} pvp:{pvpRating}";
}
