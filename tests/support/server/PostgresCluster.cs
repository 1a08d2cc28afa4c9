using System.Diagnostics;
using MasterServer;
using Npgsql;

namespace Tests.Servers;

/// <summary>
/// A private PostgreSQL server on loopback, started at first need. A shell holds a pipe from this process and removes the server
/// when the pipe closes, so nothing is left behind even if the process is killed.
/// </summary>
public sealed class PostgresCluster : IDisposable
{
    public const string User = "crossfray";

    const string Script = """
        folder=$(mktemp -d /tmp/crossfray-postgres.XXXXXX) || exit 1
        trap 'resume; "$BIN/pg_ctl" -D "$folder/data" -m immediate stop >/dev/null 2>&1; rm -rf "$folder"' EXIT
        trap 'exit 1' HUP INT TERM PIPE
        echo "$PASSWORD" >"$folder/password"
        control() {
            "$BIN/pg_ctl" -D "$folder/data" -l "$folder/log" -w -t 120 "$1" >/dev/null 2>&1 </dev/null \
                -o "-p $PORT -c listen_addresses=127.0.0.1 -c unix_socket_directories='' -c fsync=$FSYNC"
        }
        children() { cat "/proc/$server/task/$server/children"; }
        resume() { [ -z "$server" ] || kill -CONT $(children) "$server"; }
        if "$BIN/initdb" -D "$folder/data" -U crossfray --pwfile="$folder/password" -A scram-sha-256 -E UTF8 --no-locale -N >"$folder/log" 2>&1 &&
            control start
        then echo ready; while read -r action; do
            read -r server <"$folder/data/postmaster.pid"
            case "$action" in
                hang) kill -STOP "$server" && kill -STOP $(children) ;;
                continue) resume ;;
                *) control "$action" ;;
            esac
            echo $?
        done
        else tail -n 5 "$folder/log" | tr '\n' ' '; echo
        fi
        """;

    static readonly Lazy<PostgresCluster> _shared = new(() => new(isDurable: false));

    readonly Process _keeper;

    /// <param name="isDurable">Waits for the disk at each commit, as a real server does.</param>
    public PostgresCluster(bool isDurable)
    {
        _keeper = Process.Start(
            new ProcessStartInfo("/bin/sh", ["-c", Script])
            {
                // PostgreSQL refuses to run as root.
                UserName = Environment.IsPrivilegedProcess ? "nobody" : "",
                WorkingDirectory = "/",
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment =
                {
                    ["BIN"] = FindPrograms(),
                    ["PORT"] = $"{Port}",
                    ["PASSWORD"] = Password,
                    ["FSYNC"] = isDurable ? "on" : "off",
                },
            }
        )!;
        if (_keeper.StandardOutput.ReadLine() is not "ready" and var failure)
            throw new InvalidOperationException($"PostgreSQL did not start. {failure ?? _keeper.StandardError.ReadToEnd()}");
    }

    /// <summary>The one that all tests share, each with a database of its own.</summary>
    public static PostgresCluster Shared => _shared.Value;

    public int Port { get; } = FreePort.Find();
    public string Password { get; } = Guid.NewGuid().ToString("N");

    /// <summary>Creates an empty database and points the settings at it.</summary>
    public void CreateDatabase(ConfigMaster config)
    {
        config.dbIp = "127.0.0.1";
        config.dbPort = Port;
        config.dbLogin = User;
        config.dbPassword = Password;
        config.dbName = $"test_{Guid.NewGuid():N}";
        Execute($"CREATE DATABASE {config.dbName}");
    }

    /// <summary>An unreachable database ends its connections and refuses new ones, as a stopped server does.</summary>
    public void SetReachable(ConfigMaster config, bool isReachable)
    {
        Execute($"ALTER DATABASE {config.dbName} ALLOW_CONNECTIONS {isReachable}");
        if (!isReachable)
            Execute($"SELECT pg_terminate_backend(pid, 60000) FROM pg_stat_activity WHERE datname = '{config.dbName}'");
    }

    /// <summary>
    /// The server is replaced by a standby, which refuses to write, or by a new primary, while connections to the standby stay open.
    /// </summary>
    public void FailOver(ConfigMaster config, bool toStandby)
    {
        // The setting only holds for new connections.
        Execute($"ALTER DATABASE {config.dbName} SET default_transaction_read_only = {toStandby}");
        if (!toStandby)
            return;
        SetReachable(config, false);
        SetReachable(config, true);
    }

    /// <summary>Stops the whole server or starts it again. Not for the <see cref="Shared"/> one.</summary>
    public void SetRunning(bool isRunning) => Order(isRunning ? "start" : "stop");

    /// <summary>Lets the whole server hang, with all connections open, or go on. Not for the <see cref="Shared"/> one. Linux only.</summary>
    public void SetHanging(bool isHanging) => Order(isHanging ? "hang" : "continue");

    /// <summary>The process that serves the connection with which a master claims this database, or null.</summary>
    public int? FindMainProcess(ConfigMaster config) =>
        Execute(
            "SELECT pid FROM pg_locks JOIN pg_database ON oid = database "
                + $"WHERE locktype = 'advisory' AND granted AND datname = '{config.dbName}'"
        ) as int?;

    public void Dispose()
    {
        _keeper.StandardInput.Close();
        _keeper.WaitForExit();
        _keeper.Dispose();
    }

    void Order(string action)
    {
        _keeper.StandardInput.WriteLine(action);
        if (_keeper.StandardOutput.ReadLine() != "0")
            throw new InvalidOperationException($"PostgreSQL did not obey \"{action}\".");
    }

    object? Execute(string text)
    {
        using var connection = new NpgsqlConnection(
            $"Host=127.0.0.1;Port={Port};Username={User};Password={Password};Database=postgres;Timeout=60"
        );
        connection.Open();
        using var command = new NpgsqlCommand(text, connection) { CommandTimeout = 120 };
        return command.ExecuteScalar();
    }

    /// <summary>Debian and Ubuntu keep the server's programs off the search path.</summary>
    static string FindPrograms()
    {
        const string DebianFolder = "/usr/lib/postgresql";
        var versions = Directory.Exists(DebianFolder) ? Directory.GetDirectories(DebianFolder).OrderDescending().ToArray() : [];
        return versions
                .Select(version => $"{version}/bin")
                .Concat((Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator))
                .FirstOrDefault(folder => File.Exists($"{folder}/initdb"))
            ?? throw new InvalidOperationException("PostgreSQL is not installed. ./test installs it on Debian and Ubuntu.");
    }
}
