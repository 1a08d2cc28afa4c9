/*
 * SetContent must come before the task runs, because the base class builds Statement at each
 * attempt and passes the reader to Read on a worker thread.
 */
using System.Data.Common;

namespace MasterServer;

/// <summary>Reads the stored statistic of an account, or gives a new one.</summary>
public sealed class DoGetPlayerStatisticTask(BackgroundQueries queries)
    : DoAsyncDBTask<ModelPlayerStatistic>(queries, "db parse DoGetPlayerStatisticTask exception")
{
    int _accId;

    protected override SqlStatement Statement => new("Select id, state From playerstatistic Where id =:id", ("id", _accId));

    public DoGetPlayerStatisticTask SetContent(int accId)
    {
        _accId = accId;
        return this;
    }

    protected override ModelPlayerStatistic Read(DbDataReader reader)
    {
        // An account without a row gets a new statistic, which is not stored here.
        if (!reader.Read())
            return new();
        LoggerDatabase.LogDebug($"Load player statistic from db:{_accId}");
        return SharedJson.Read<ModelPlayerStatistic>(reader.GetString(1));
    }
}
