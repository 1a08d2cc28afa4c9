using System.Text;
using App.Network;
using ApplicationSystems.DataModels;
using Game.Core.Shared;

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

public class SharedPlayerRewardArgs : SharedArgsMessage
{
    const int MinExpOfWinner = 600;

    public int MatchId;

    /// <summary>The player's account.</summary>
    public int PlayerId;

    public int RewardExp;

    /// <summary>Counts by the definition id of the item.</summary>
    public Dictionary<string, int> RewardItems = [];

    public bool CheckIsWin() => RewardExp >= MinExpOfWinner;

    public override void Deserialize(SNetworkReader reader)
    {
        MatchId = reader.ReadInt32();
        PlayerId = reader.ReadInt32();
        RewardExp = reader.ReadInt32();
        reader.ReadItemCounts(RewardItems);
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(MatchId);
        writer.Write(PlayerId);
        writer.Write(RewardExp);
        writer.WriteItemCounts(RewardItems);
    }

    public override string ToString()
    {
        var text = new StringBuilder($"match:{MatchId} playerId: {PlayerId} exp:{RewardExp} items:");
        foreach (var (item, count) in RewardItems)
            text.Append($"{item}:{count},");
        return text.ToString();
    }
}

public class RatingChangeArgs : SharedArgsMessage
{
    public int MatchId;

    /// <summary>The player's account.</summary>
    public int PlayerId;

    public int PvpRatingDelta;

    public override void Deserialize(SNetworkReader reader)
    {
        MatchId = reader.ReadInt32();
        PlayerId = reader.ReadInt32();
        PvpRatingDelta = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(MatchId);
        writer.Write(PlayerId);
        writer.Write(PvpRatingDelta);
    }
}
