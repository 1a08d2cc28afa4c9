/*
 * Carries two kinds of moderator request over the network. Each class writes its fields in a fixed
 * order without names, and reads them back in that order. A change to one method therefore has to
 * be made in the other, and at both ends of the connection.
 */
namespace ApplicationSystems;

/// <summary>A moderator's grant to an account.</summary>
public class SharedArgsAddItem : SharedArgsMessage
{
    public int playerId;

    /// <summary>The item's definition id.</summary>
    public string itemType = "";

    public int count;

    public override void Deserialize(SNetworkReader reader)
    {
        playerId = reader.ReadInt32();
        itemType = reader.ReadString();
        count = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(playerId);
        writer.Write(itemType);
        writer.Write(count);
    }

    public override string ToString() => $"accId:{playerId} itemType:{itemType} count:{count}";
}

/// <summary>The accounts whose stored states a moderator wants migrated, and how many of them each second.</summary>
public class SharedArgsMigrate(int startId, int endId, int countSec) : SharedArgsMessage
{
    public int startId = startId;
    public int endId = endId;
    public int countSec = countSec;

    /// <summary>
    /// Gives an empty message for Deserialize to fill.
    /// </summary>
    public SharedArgsMigrate()
        : this(0, 0, 0) { }

    public override void Deserialize(SNetworkReader reader)
    {
        // All three are plain integers, so reading them in another order wouldn't fail but would
        // silently swap the range and the rate.
        startId = reader.ReadInt32();
        endId = reader.ReadInt32();
        countSec = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(startId);
        writer.Write(endId);
        writer.Write(countSec);
    }
}
