/*
 * Creates the missing rating and reads it back in one round trip, so a caller gets a rating for a
 * new account too. SetContent must name the account before the task runs.
 */
using System.Data.Common;

namespace MasterServer;

/// <summary>Reads the rating of an account. An account without one is given the default.</summary>
public sealed class DoReadRatingTask(BackgroundQueries queries)
    : DoAsyncDBTask<MessagePlayerRatingArgs>(queries, "db parse MessagePlayerRaitingArgs exception")
{
    int _accId;

    /// <summary>
    /// The insert leaves an existing rating alone and yields no rows, so the reader begins with the
    /// result of the Select.
    /// </summary>
    protected override SqlStatement Statement =>
        new(
            "INSERT INTO raiting(accId, isBot, pvp) Values(:accId, false, :defaultRating) On Conflict DO NOTHING;\n"
                + "Select accId, isBot, pvp From raiting Where accId = :accId",
            ("accId", _accId),
            ("defaultRating", Rating.Default)
        );

    public DoReadRatingTask SetContent(int accId)
    {
        _accId = accId;
        return this;
    }

    protected override MessagePlayerRatingArgs Read(DbDataReader reader)
    {
        // Not checked, because the insert has made sure of a row.
        reader.Read();
        return new()
        {
            accId = reader.GetInt32(0),
            isBot = reader.GetBoolean(1),
            pvpRating = Rating.Clamp(reader.GetInt32(2)),
        };
    }
}
