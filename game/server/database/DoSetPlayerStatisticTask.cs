/*
 * Writes the whole statistic as JSON over the account's earlier one, so the last write wins.
 * SetContent must come first, since Statement serializes the object.
 */
using System.Data.Common;

namespace MasterServer;

/// <summary>Stores the statistic of an account. The result is the column count that the database reports.</summary>
public sealed class DoSetPlayerStatisticTask(BackgroundQueries queries)
    : DoAsyncDBTask<int>(queries, "db parse DoSetPlayerStatisticTask exception")
{
    int _id;
    ModelPlayerStatistic _statistic = null!;

    /// <summary>
    /// Serialized anew at each attempt, so changes made to the object while the task waits for the
    /// database are stored as well.
    /// </summary>
    protected override SqlStatement Statement =>
        new(
            "Insert into playerstatistic (id, state) Values (:id, :state)\nOn Conflict (id) Do Update Set state = :state",
            ("id", _id),
            ("state", SharedJson.Write(_statistic))
        );

    public DoSetPlayerStatisticTask SetContent(int id, ModelPlayerStatistic statistic)
    {
        _id = id;
        _statistic = statistic;
        return this;
    }

    protected override int Read(DbDataReader reader)
    {
        LoggerDatabase.LogDebug($"Set statistics id:{_id} result:{reader.FieldCount} ");
        return reader.FieldCount;
    }
}
