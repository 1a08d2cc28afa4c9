namespace MasterServer;

/// <summary>Makes the tasks that read and write ratings and statistics without blocking the main loop.</summary>
public sealed class ManagerAsyncDatabase(DatabaseConnector connector, BackgroundQueries queries, DefinitionBotsBalance botsBalance)
    : IInitializable
{
    const string RatingTable = "CREATE TABLE IF NOT EXISTS raiting (accId integer PRIMARY KEY, isBot boolean, pvp integer);";
    const string StatisticTable = "CREATE TABLE IF NOT EXISTS playerstatistic (id integer NOT NULL, state jsonb, PRIMARY KEY (id));";

    /// <summary>Creates the missing tables and makes the bots' ratings those of the bots balance.</summary>
    public void Initialize()
    {
        try
        {
            Write(new(RatingTable));
            // Without it every bot that is added to a match scans the ratings of all players.
            Write(new("CREATE INDEX IF NOT EXISTS raiting_isbot ON raiting (isBot);"));
            Write(new(StatisticTable));
            ClearBot();
            InsertBot([.. botsBalance.bots.Select(bot => new Rating(bot.id, bot.BaseMMR))]);
        }
        catch (Exception exception)
        {
            throw new SetupException(connector.DescribeFailure(exception), exception);
        }
    }

    public DoReadRatingTask GetRatingTask(int accId) => new DoReadRatingTask(queries).SetContent(accId);

    public DoGetRatingNearestAccId GetNearestTask(int pvpRating, int limit, bool isBot) =>
        new DoGetRatingNearestAccId(queries).SetContent(pvpRating, limit, isBot);

    public DoSetRatingChange SetRatingTask(int accId, int pvpRatingChange) =>
        new DoSetRatingChange(queries).SetContent(accId, pvpRatingChange);

    public DoGetPlayerStatisticTask GetStatisticTask(int accId) => new DoGetPlayerStatisticTask(queries).SetContent(accId);

    public DoSetPlayerStatisticTask SetStatisticTask(int accId, ModelPlayerStatistic model) =>
        new DoSetPlayerStatisticTask(queries).SetContent(accId, model);

    /// <summary>Blocks. Returns the number of rows deleted.</summary>
    public int ClearBot() => Write(new("DELETE FROM raiting WHERE isbot = true;"));

    /// <summary>Blocks. Skips ids that have a rating and returns the number of rows inserted.</summary>
    public int InsertBot(IReadOnlyList<Rating> rows)
    {
        if (rows.Count == 0)
            return 0;
        var values = string.Join(", ", rows.Select((_, i) => $"(:accId{i}, true, :pvp{i})"));
        var parameters = rows.SelectMany((row, i) => new (string, object)[] { ($"accId{i}", row.accId), ($"pvp{i}", row.pvp) });
        return Write(new($"INSERT INTO raiting (accId, isBot, pvp) Values {values} On Conflict DO NOTHING", [.. parameters]));
    }

    public void CreateRatingTable() => CreateTable(RatingTable);

    public void CreateStatisticTable() => CreateTable(StatisticTable);

    void CreateTable(string text)
    {
        try
        {
            LoggerDatabase.LogDebug($"create table result: {Write(new(text))}");
        }
        catch (Exception exception)
        {
            LoggerDatabase.LogException(LogText.Failure(exception));
        }
    }

    int Write(SqlStatement statement)
    {
        using var connection = connector.Open(DatabaseConnector.LongTimeoutSeconds);
        using var command = connector.CreateCommand(connection, statement, DatabaseConnector.LongTimeoutSeconds);
        return command.ExecuteNonQuery();
    }
}
