/*
 * Ranks the stored ratings of one kind, bots or players, by their distance from a given rating and
 * lets the database cut the list. SetContent supplies the values that Statement reads when the
 * task starts an attempt.
 */
using System.Data.Common;

namespace MasterServer;

/// <summary>Finds the bots or the players whose ratings are nearest to a given one, the nearest first.</summary>
public sealed class DoGetRatingNearestAccId(BackgroundQueries queries)
    : DoAsyncDBTask<List<MessagePlayerRatingArgs>>(queries, "db parse MessagePlayerRaitingArgs exception")
{
    int _pvpRating;
    int _limit;
    bool _isBot;

    /// <summary>
    /// The distance ignores direction: for a rating of 1500, a row with 1480 (20 away) comes before
    /// one with 1530 (30 away). Rows at equal distance have no fixed order.
    /// </summary>
    protected override SqlStatement Statement =>
        new(
            "SELECT accid, isbot, pvp FROM raiting where isBot = :isBot Order by abs(pvp - :pvp) Limit :limit",
            ("isBot", _isBot),
            ("pvp", _pvpRating),
            ("limit", _limit)
        );

    public DoGetRatingNearestAccId SetContent(int pvpRating, int limit, bool isBot)
    {
        _pvpRating = pvpRating;
        _limit = limit;
        _isBot = isBot;
        return this;
    }

    protected override List<MessagePlayerRatingArgs> Read(DbDataReader reader)
    {
        List<MessagePlayerRatingArgs> rows = [];
        while (reader.Read())
            rows.Add(
                new()
                {
                    accId = reader.GetInt32(0),
                    isBot = reader.GetBoolean(1),
                    pvpRating = reader.GetInt32(2),
                }
            );
        return rows;
    }
}
