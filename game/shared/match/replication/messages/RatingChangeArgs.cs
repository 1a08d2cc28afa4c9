/*
 * Carries one player's rating change in one match as three 32-bit integers, written and read in
 * the same order.
 */
namespace Game.Match;

public class RatingChangeArgs : SharedArgsMessage
{
    public int MatchId;

    /// <summary>The player's account.</summary>
    public int PlayerId;

    /// <summary>
    /// Signed, so a lost rating travels as a negative number.
    /// </summary>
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
