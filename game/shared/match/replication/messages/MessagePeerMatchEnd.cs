/*
 * Carries two lists, rewards and then ratings, each as a 32-bit count followed by its entries.
 * Both directions use the same pair of generic helpers, so Serialize and Deserialize must handle
 * the lists in the same order.
 */
namespace Game.Match;

/// <summary>The match-end report from the game server to the master, with the players' rewards.</summary>
public class MessagePeerMatchEnd : SMessageBase
{
    public List<SharedPlayerRewardArgs> Rewards { get; } = [];

    public List<RatingChangeArgs> Ratings { get; } = [];

    public override void Deserialize(SNetworkReader reader)
    {
        Read(Rewards, reader);
        Read(Ratings, reader);
    }

    public override void Serialize(SNetworkWriter writer)
    {
        Write(Rewards, writer);
        Write(Ratings, writer);
    }

    static void Read<T>(List<T> entries, SNetworkReader reader)
        where T : SMessageBase, new()
    {
        // Emptied first, so that a reused message does not keep the entries of its last read. A
        // count of zero leaves the list empty.
        entries.Clear();
        for (var left = reader.ReadInt32(); left > 0; left--)
            entries.Add(reader.ReadMessage<T>());
    }

    static void Write<T>(List<T> entries, SNetworkWriter writer)
        where T : SMessageBase
    {
        writer.Write(entries.Count);
        foreach (var entry in entries)
            writer.Write(entry);
    }
}
