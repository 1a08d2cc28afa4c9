/*
 * Carries the experience and items that one player earned in one match, and derives from the
 * experience whether the player won. The item counts go last, through a shared pair of extension
 * methods.
 */
using System.Text;
using ApplicationSystems.DataModels;

namespace Game.Match;

public class SharedPlayerRewardArgs : SharedArgsMessage
{
    const int MinExpOfWinner = 600;

    public int MatchId;

    /// <summary>The player's account.</summary>
    public int PlayerId;

    public int RewardExp;

    /// <summary>Counts by the definition id of the item.</summary>
    public Dictionary<string, int> RewardItems = [];

    /// <summary>
    /// The result is not sent but inferred: 600 experience counts as a win, 599 does not. A change
    /// to reward amounts must therefore keep winners at or above the limit and others below it.
    /// </summary>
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
        // A comma follows each entry, the last one too, as in "a:1,b:2,".
        foreach (var (item, count) in RewardItems)
            text.Append($"{item}:{count},");
        return text.ToString();
    }
}
