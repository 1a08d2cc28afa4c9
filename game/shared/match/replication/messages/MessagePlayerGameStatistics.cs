/*
 * Sends four totals as fixed-width numbers, then a one-byte count and that many pairs of item id
 * and amount. Reading replaces the totals and refills the dictionary, so the same instance can be
 * read into again.
 */
namespace Game.Match;

/// <summary>A player's own figures of the running match.</summary>
public class MessagePlayerGameStatistics : MessageBattleEventBase
{
    public uint DealDamage { get; set; }

    public ushort Deaths { get; set; }

    public ushort Frags { get; set; }

    /// <summary>Seconds spent on the match's task.</summary>
    public ushort TaskTime { get; set; }

    /// <summary>By the short id of the item's definition.</summary>
    public Dictionary<ushort, ushort> ConsumablesSpent { get; } = [];

    public override void Deserialize(SNetworkReader reader)
    {
        DealDamage = reader.ReadUInt32();
        Deaths = reader.ReadUInt16();
        Frags = reader.ReadUInt16();
        TaskTime = reader.ReadUInt16();
        ConsumablesSpent.Clear();
        // Arguments are evaluated from left to right, so the id is read before the amount, as
        // Serialize writes them. Add throws if an id comes twice.
        for (var left = reader.ReadByte(); left > 0; left--)
            ConsumablesSpent.Add(reader.ReadUInt16(), reader.ReadUInt16());
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(DealDamage);
        writer.Write(Deaths);
        writer.Write(Frags);
        writer.Write(TaskTime);
        writer.Write((byte)ConsumablesSpent.Count);
        foreach (var (shortID, count) in ConsumablesSpent)
        {
            writer.Write(shortID);
            writer.Write(count);
        }
    }
}
