namespace ApplicationSystems.DataModels;

/// <summary>The wire form of counts by item id: the number of entries, then each id and its count.</summary>
static class ItemCounts
{
    public static void WriteItemCounts(this SNetworkWriter writer, Dictionary<string, int> items)
    {
        writer.Write(items.Count);
        foreach (var (id, count) in items)
        {
            writer.Write(id);
            writer.Write(count);
        }
    }

    public static void ReadItemCounts(this SNetworkReader reader, Dictionary<string, int> items)
    {
        for (var left = reader.ReadInt32(); left > 0; left--)
            items.Add(reader.ReadString(), reader.ReadInt32());
    }
}
