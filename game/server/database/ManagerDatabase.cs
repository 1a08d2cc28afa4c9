using System.Data.Common;

namespace MasterServer;

/// <summary>A stored player state as JSON, or why there is none.</summary>
public sealed record StateInfo(int Id, string State, AuthResult Result);

/// <summary>
/// Reads and writes accounts and player states over one connection, blocking the main loop for each statement, though no longer than its
/// time-out. A failure is logged and answered with <see cref="AuthResult.DbException"/>; a broken connection is opened again.
/// </summary>
public sealed class ManagerDatabase(DatabaseConnector connector) : IAccountLogins, IInitializable, IDisposable
{
    /// <summary>The width of the account table's columns.</summary>
    const int MaxAccountTextLength = 64;

    /// <summary>Some writes still succeed on a full disk, so that one outage after the other seems to begin and end.</summary>
    const double MinSecondsBetweenReports = 60;

    const string CreatePlayerStateTable = "CREATE TABLE IF NOT EXISTS playerstate (id integer NOT NULL, state jsonb, PRIMARY KEY (id));";

    MainConnection? _connection;

    /// <summary>From a failure until a write succeeds, also if nobody was told.</summary>
    bool _isOutage;

    /// <summary>What the operator was last told of an outage that has not ended.</summary>
    string? _reportedOutage;
    double _nextReport = double.NegativeInfinity;
    int _timeoutSeconds = DatabaseConnector.LongTimeoutSeconds;

    TimeSpan _patienceInOutage = TimeSpan.FromSeconds(0.2);

    /// <summary>False while every statement would fail without being tried.</summary>
    public bool IsAvailable => _connection is { IsOpen: true } || !connector.IsPaused;

    /// <summary>
    /// How long a statement waits for a new connection. During an outage that is short, because the connection goes on opening meanwhile, and
    /// a later statement uses it.
    /// </summary>
    public TimeSpan OpeningLimit => _isOutage ? _patienceInOutage : TimeSpan.FromSeconds(_timeoutSeconds);

    /// <inheritdoc cref="DatabaseConnector.FinalSavePatienceSeconds"/>
    public double FinalSavePatienceSeconds => connector.FinalSavePatienceSeconds;

    SqlStatement CreateAccountTable => new($"{connector.CreateAccountTable}\nCREATE INDEX IF NOT EXISTS account_id ON account (id);");

    /// <summary>Opens the connection and creates the missing tables.</summary>
    public void Initialize()
    {
        try
        {
            _connection = Open(isFirst: true);
            _connection.AwaitOpening();
            Write(CreateAccountTable);
            Write(new(CreatePlayerStateTable));
        }
        catch (Exception exception)
        {
            throw new SetupException(connector.DescribeFailure(exception), exception);
        }
        _timeoutSeconds = DatabaseConnector.ShortTimeoutSeconds;
        LoggerDatabase.LogDebug("ManagerDataBase is initialized");
    }

    public void Dispose()
    {
        LoggerDatabase.LogDebug("ManagerDataBase Dispose!");
        // The database should see an orderly end, unless it hangs.
        _connection?.Close().Wait(TimeSpan.FromSeconds(DatabaseConnector.ShortTimeoutSeconds));
        _connection = null;
    }

    /// <summary>
    /// Finds out whether the connection was lost, and with it the claim to the database. Otherwise that would show only in the next statement
    /// that a player causes, and until then another master could start on the same database.
    /// </summary>
    public void KeepClaim()
    {
        try
        {
            Execute(new("SELECT 1"), command => command.ExecuteScalar());
        }
        catch (Exception exception)
        {
            LoggerDatabase.LogDebug($"The claim to the database can't be checked: {exception.Message}");
        }
    }

    /// <summary>For the final save: no player waits any more, so every statement is tried and gets the long time-out.</summary>
    public void UseLongTimeout()
    {
        _timeoutSeconds = DatabaseConnector.LongTimeoutSeconds;
        _patienceInOutage = TimeSpan.FromSeconds(_timeoutSeconds);
        connector.EndPause();
    }

    /// <summary>Finds the account of a plain login, or of any element of a multi-login identity.</summary>
    public AccountInfo GetAccount(string hybridId)
    {
        var info = new AccountInfo { Login = hybridId };
        var text = "Select id, password From account Where login = :login";
        List<(string, object)> parameters = [("login", hybridId)];
        var identity = new HybridId(hybridId, "");
        foreach (var kind in identity.GetExistTypes())
        {
            identity.TryGetId(kind, out var part);
            parameters.Add((kind.ToString(), part));
            text += $" OR login = :{kind}";
            LoggerDatabase.LogDebug($"add param: {Secret.Shorten(part)}");
        }
        LoggerDatabase.LogDebug($"select:{text}");
        info.Result = ReadFirst(
            new(text, [.. parameters]),
            row =>
            {
                info.Id = row.GetInt32(0);
                info.Md5Password = row.GetString(1).TrimEnd(' ');
            }
        );
        return info;
    }

    /// <summary>The result has no id; read the account to get it.</summary>
    public AccountInfo RegisterAccount(string login, string md5Password) =>
        new()
        {
            Login = login,
            Md5Password = md5Password,
            Result = ChangeAccount(
                new("Insert into account (login, password) Values (:login, :password)", ("login", login), ("password", md5Password))
            ),
        };

    public AuthResult GetAccountTypeBinding(string typeKey, int accId) =>
        ReadFirst(new("Select login From account Where id = :id AND login LIKE :typeKey", ("id", accId), ("typeKey", $"{typeKey}%")));

    public AuthResult CheckHybridTypeId(string hybridTypeId, out int accId)
    {
        accId = 0;
        var identity = new HybridId(hybridTypeId, "");
        if (identity.GetExistTypes() is not [var kind] || !identity.TryGetId(kind, out var part))
            return AuthResult.None;
        var owner = 0;
        var result = ReadFirst(
            new("Select id From account Where login = :hybridTypeId", ("hybridTypeId", part)),
            row => owner = row.GetInt32(0)
        );
        accId = owner;
        return result;
    }

    public AuthResult BindHybridIdToAccount(string hybridElemId, string hybridElemPwd, int accountId) =>
        ChangeAccount(
            new(
                "Insert into account (id, login, password) Values (:id, :login, :password)\n"
                    + "On Conflict (login) Do Update Set id = :id, password = :password",
                ("id", accountId),
                ("login", hybridElemId),
                ("password", hybridElemPwd)
            ),
            $"can't BindHybridToAccount:{Secret.Shorten(hybridElemId)}-{accountId} "
        );

    public AuthResult SavePlayerState(int id, string playerState) =>
        Change(
            new(
                "Insert into playerstate (id, state) Values (:id, :state)\nOn Conflict (id) Do Update Set state = :state",
                ("id", id),
                ("state", playerState)
            ),
            $"can't save player state id:{id} "
        );

    public StateInfo GetPlayerState(int id)
    {
        var state = "";
        var result = ReadFirst(new("Select id, state From playerstate Where id =:id", ("id", id)), row => state = row.GetString(1));
        return new(id, state, result);
    }

    public void CreateAccountsTable() => SetUp(CreateAccountTable, "create table result: ");

    public void CreateStateTable() => SetUp(new(CreatePlayerStateTable), "create state table result: ");

    public void DropDataTables()
    {
        SetUp(new("DROP TABLE account;"), "drop table result: ");
        SetUp(new("DROP TABLE playerstate;"), "drop table result: ");
    }

    void SetUp(SqlStatement statement, string logPrefix) =>
        Guard(() =>
        {
            LoggerDatabase.LogDebug($"{logPrefix}{Write(statement)}");
            return AuthResult.Success;
        });

    /// <summary>Refuses texts that don't fit into the table before the database does, because any client can send them.</summary>
    AuthResult ChangeAccount(SqlStatement statement, string failurePrefix = "")
    {
        if (!statement.Parameters.Any(parameter => parameter.Value is string text && !FitsAccountTable(text)))
            return Change(statement, failurePrefix);
        LoggerDatabase.LogWarning($"{failurePrefix}A login or password is too long or has characters that can't be stored.");
        return AuthResult.DbException;
    }

    static bool FitsAccountTable(string text) =>
        !text.Contains('\0') && (text.Length <= MaxAccountTextLength || text.EnumerateRunes().Count() <= MaxAccountTextLength);

    AuthResult Change(SqlStatement statement, string failurePrefix = "") =>
        Guard(() => Write(statement) > 0 ? AuthResult.Success : AuthResult.Fail, failurePrefix);

    /// <summary>Nothing is stored under a text with a zero character, and PostgreSQL would fail on one.</summary>
    AuthResult ReadFirst(SqlStatement statement, Action<DbDataReader>? readRow = null)
    {
        if (statement.Parameters.Any(parameter => parameter.Value is string text && text.Contains('\0')))
            return AuthResult.NotExist;
        return Guard(() =>
            Execute(
                statement,
                command =>
                {
                    using var reader = command.ExecuteReader();
                    if (!reader.Read())
                        return AuthResult.NotExist;
                    readRow?.Invoke(reader);
                    return AuthResult.Success;
                }
            )
        );
    }

    static AuthResult Guard(Func<AuthResult> operation, string failurePrefix = "")
    {
        try
        {
            return operation();
        }
        catch (Exception exception)
        {
            LoggerDatabase.LogException(failurePrefix + LogText.Failure(exception));
            return AuthResult.DbException;
        }
    }

    int Write(SqlStatement statement) => Execute(statement, command => command.ExecuteNonQuery(), isWrite: true);

    T Execute<T>(SqlStatement statement, Func<DbCommand, T> run, bool isWrite = false)
    {
        if (!IsAvailable)
            throw new IOException("The database is not available.");
        var isNewConnection = _connection is not { IsOpen: true };
        if (isNewConnection && _connection is not { IsOpening: true })
        {
            Close();
            _connection = Open(isFirst: false);
        }
        var connection = _connection!;
        var timeoutSeconds = _timeoutSeconds;
        var limit = TimeSpan.FromSeconds(timeoutSeconds);
        try
        {
            var result = connection.Run(
                open =>
                {
                    connector.Claim(open);
                    using var command = connector.CreateCommand(open, statement, timeoutSeconds);
                    return run(command);
                },
                limit,
                OpeningLimit
            );
            // Reading still works on a full disk, so only a write ends an outage.
            if (isWrite)
                EndOutage();
            return result;
        }
        catch (Exception exception) when (!connection.IsOpen || connector.IsOutage(exception))
        {
            if (!connection.IsOpening)
                Close();
            // An old connection may only have missed a restart of the server. Every statement here is safe to repeat.
            if (!isNewConnection && !connector.IsOutage(exception))
                return Execute(statement, run, isWrite);
            connector.Pause();
            _isOutage = true;
            ReportOutage(exception);
            throw;
        }
    }

    MainConnection Open(bool isFirst)
    {
        var timeoutSeconds = _timeoutSeconds;
        return new(connector.CanHang, () => connector.OpenMain(timeoutSeconds, isFirst));
    }

    /// <summary>
    /// Tells the operator what to do, once unless the cause changes: the server that takes over from a lost one may be a standby.
    /// </summary>
    void ReportOutage(Exception failure)
    {
        var now = connector.Clock.Now;
        var outage = connector.DescribeFailure(failure);
        if (outage == _reportedOutage || now < _nextReport)
            return;
        _reportedOutage = outage;
        _nextReport = now + MinSecondsBetweenReports;
        TellOperator(outage);
    }

    void EndOutage()
    {
        _isOutage = false;
        if (_reportedOutage is null)
            return;
        _reportedOutage = null;
        TellOperator("The database can be used again.");
    }

    /// <summary>Logs outside the quota of the client whose message is being handled, because an outage concerns everybody.</summary>
    static void TellOperator(string message)
    {
        using var unlimited = LogQuota.Enter(null);
        LoggerDatabase.LogWarning(message);
    }

    /// <summary>Doesn't wait for a statement that was given up.</summary>
    void Close()
    {
        _connection?.Close();
        _connection = null;
    }
}
