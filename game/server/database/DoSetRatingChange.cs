/*
 * Adds a difference to the stored rating inside the database, so that changes to one account add
 * up instead of overwriting each other. The base class repeats the statement only if it was not
 * sent, which keeps a change from counting twice.
 */
using System.Data.Common;

namespace MasterServer;

/// <summary>Moves the rating of an account, as soon as the database can be reached. The result is the new rating.</summary>
public sealed class DoSetRatingChange(BackgroundQueries queries) : DoAsyncDBTask<int>(queries, "db parse DoSetRaitingChange exception")
{
    int _change;
    bool _isWaiting;

    public int AccId { get; private set; }

    /// <summary>
    /// An account without a rating starts from the default: a change of -20 stores the default
    /// minus 20. An existing rating is moved by -20 and kept within the limits.
    /// </summary>
    protected override SqlStatement Statement =>
        new(
            "INSERT INTO raiting (accId, isBot, pvp) Values (:accId, :isBot , :pvp) On Conflict (accId) "
                + $"Do Update Set pvp = LEAST(GREATEST ( raiting.pvp + :pvpChange, {Rating.Min}), {Rating.Max});\n"
                + "Select pvp From raiting Where accId = :accId;",
            ("accId", AccId),
            ("isBot", false),
            ("pvp", Rating.Default + _change),
            ("pvpChange", _change)
        );

    protected override bool IsTriedInPause => true;

    public DoSetRatingChange SetContent(int accId, int change)
    {
        AccId = accId;
        _change = change;
        return this;
    }

    protected override void ReportWait()
    {
        // Attempts repeat every few seconds, so only the first wait of a task is logged.
        if (!_isWaiting)
            LoggerDatabase.LogWarning(
                $"A rating change of {_change} for account {AccId} waits for the database. It is lost if the master stops before."
            );
        _isWaiting = true;
    }

    protected override int Read(DbDataReader reader)
    {
        reader.Read();
        return Rating.Clamp(reader.GetInt32(0));
    }
}
