/*
 * Carries the arguments of player commands and the results sent back, such as box contents, tile
 * rewards and shop items. The binary form has no field names: Serialize and Deserialize of a class
 * must handle the same fields in the same order. Lists and dictionaries start with their number of
 * entries, which tells the reader when to stop.
 */
using Newtonsoft.Json;

namespace ApplicationSystems.DataModels;

public class SharedArgsPresetChangeSlot(string presetId, ushort slotId, string equipDefinitionId) : SharedArgsMessage
{
    /// <summary>
    /// Only JSON uses this name, spelled differently from the field; the binary form depends on
    /// order alone. Renaming it would break the reading of JSON that already has the old key.
    /// </summary>
    [JsonProperty("pressetId")]
    public string presetId = presetId;

    public ushort slotId = slotId;

    /// <summary>Empty to clear the slot.</summary>
    public string equipDefinitionId = equipDefinitionId;

    public SharedArgsPresetChangeSlot()
        : this("", 0, "") { }

    public override void Deserialize(SNetworkReader reader)
    {
        presetId = reader.ReadString();
        // The width has to match the ushort that Serialize writes, or the string after it would be
        // read from the wrong position.
        slotId = reader.ReadUInt16();
        equipDefinitionId = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(presetId);
        writer.Write(slotId);
        writer.Write(equipDefinitionId);
    }
}

public class SharedArgsNotification(NotificationType type, string notificationTarget) : SharedArgsMessage
{
    public NotificationType type = type;
    public string notificationTarget = notificationTarget;

    public SharedArgsNotification()
        : this(default, "") { }

    public override void Deserialize(SNetworkReader reader)
    {
        type = (NotificationType)reader.ReadByte();
        notificationTarget = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        // The type travels as one byte, so its values have to stay within 0 to 255; 256 would
        // arrive as 0.
        writer.Write((byte)type);
        writer.Write(notificationTarget);
    }
}

/// <summary>What a box gave, and the player's luck after it.</summary>
public class SharedArgsPlayerBoxItems : SharedArgsMessage
{
    public string requestId = "";
    public string BoxDefinitionId = "";
    public float Lucky;
    public float SkinLucky;

    /// <summary>Changes of the count by item id.</summary>
    public Dictionary<string, int> Items = [];

    public override void Deserialize(SNetworkReader reader)
    {
        // The order follows Serialize, not the declarations: both luck values come before the box
        // id.
        requestId = reader.ReadString();
        Lucky = reader.ReadSingle();
        SkinLucky = reader.ReadSingle();
        BoxDefinitionId = reader.ReadString();
        // Entries are added to the dictionary, so an id that is already in it throws. Read into a
        // fresh message.
        reader.ReadItemCounts(Items);
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(requestId);
        writer.Write(Lucky);
        writer.Write(SkinLucky);
        writer.Write(BoxDefinitionId);
        writer.WriteItemCounts(Items);
    }
}

public class SharedArgsEventTile : SharedArgsMessage
{
    /// <summary>Reward ids in the order of the tiles.</summary>
    public List<string> TileRewards = [];

    public override void Deserialize(SNetworkReader reader)
    {
        // The count is read once, then one string for each tile. With 3, left runs 3, 2, 1; zero
        // or less reads nothing. Rewards are appended, so the list should be empty beforehand.
        for (var left = reader.ReadInt32(); left > 0; left--)
            TileRewards.Add(reader.ReadString());
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(TileRewards.Count);
        foreach (var reward in TileRewards)
            writer.Write(reward);
    }
}

/// <summary>Counts by item id. As JSON it is the target of a <see cref="NotificationType.AddItems"/> notification.</summary>
public class SharedArgsItemList : SharedArgsMessage
{
    public Dictionary<string, int> Items = [];

    /// <summary>
    /// Adds to what the dictionary holds, and throws on an id that is already there.
    /// </summary>
    public override void Deserialize(SNetworkReader reader) => reader.ReadItemCounts(Items);

    public override void Serialize(SNetworkWriter writer) => writer.WriteItemCounts(Items);
}

public class SharedArgsShopItems : SharedArgsMessage
{
    public List<ModelShopItem> shopItems = [];

    public override void Deserialize(SNetworkReader reader)
    {
        // Clearing first lets the same message be read into again without keeping the earlier
        // items.
        shopItems.Clear();
        for (var left = reader.ReadInt32(); left > 0; left--)
            shopItems.Add(reader.ReadMessage<ModelShopItem>());
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(shopItems.Count);
        foreach (var item in shopItems)
            writer.Write(item);
    }
}
