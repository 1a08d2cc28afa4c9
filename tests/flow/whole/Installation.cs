using System.Text;
using MasterServer;
using Tests.Servers;

namespace Tests.Flow;

/// <summary>The folders and ports of one player's game, and what its roles leave in them.</summary>
sealed class Installation : IDisposable
{
    const int ReportedLines = 120;

    readonly string _folder = Directory.CreateTempSubdirectory("crossfray").FullName;

    public Installation()
    {
        var balancerPort = FreePort.Find();
        var masterPort = Enumerable.Repeat(0, 100).Select(_ => FreePort.Find()).First(port => port != balancerPort);
        LocalBalancer.Use(UserFolder, balancerPort);
        // Matches use UDP, so they can have the numbers around the master's TCP port.
        ConfigHelper.Save(
            $"{VarFolder}/master/config",
            nameof(ConfigMaster),
            new ConfigMaster
            {
                port = masterPort,
                portRangeMin = masterPort,
                portRangeMax = masterPort + 20,
            }
        );
        ConfigHelper.Save($"{VarFolder}/peer/config", nameof(ConfigPeer), new ConfigPeer { consoleAddresses = ["127.0.0.1"] });
    }

    public string UserFolder => $"{_folder}/user";
    public string VarFolder => $"{_folder}/var";

    /// <summary>Each start of the game writes it anew.</summary>
    public string ClientLog => $"{UserFolder}/client.log";

    IEnumerable<string> LogFiles => Directory.EnumerateFiles(_folder, "*.log", SearchOption.AllDirectories).Order();

    /// <summary>The complete lines of a log that may still be growing.</summary>
    public static string[] ReadLines(string file)
    {
        var text = File.Exists(file) ? File.ReadAllText(file) : "";
        return text[..(text.LastIndexOf('\n') + 1)].Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }

    public IEnumerable<string> ReadLogsOf(string role) => Directory.EnumerateFiles($"{VarFolder}/{role}/logs").SelectMany(ReadLines);

    public List<string> FindErrors() =>
        [
            .. from file in LogFiles
            from line in ReadLines(file)
            where line.Contains("[Error]") || line.Contains("[Exception]")
            select $"{Path.GetRelativePath(_folder, file)}: {line}",
        ];

    /// <summary>The ids of all processes that were started with these folders.</summary>
    public List<int> FindProcesses() =>
        [
            .. Directory
                .EnumerateDirectories("/proc")
                .Select(folder => int.TryParse(Path.GetFileName(folder), out var id) ? id : 0)
                .Where(id => id != 0 && ReadEnvironment(id).Contains($"CROSSFRAY_VAR={VarFolder}\0")),
        ];

    public ModelPlayerState ReadSavedPlayer()
    {
        using var connector = new SqliteConnector($"{VarFolder}/master/data/{SqliteConnector.FileName}", new ManualClock());
        using var database = new ManagerDatabase(connector);
        return Newtonsoft.Json.JsonConvert.DeserializeObject<ModelPlayerState>(database.GetPlayerState(1).State)!;
    }

    /// <summary>The end of every log.</summary>
    public string DescribeLogs()
    {
        var text = new StringBuilder();
        foreach (var file in LogFiles)
            text.AppendLine($"==== {Path.GetRelativePath(_folder, file)}")
                .AppendJoin('\n', ReadLines(file).TakeLast(ReportedLines))
                .AppendLine();
        return text.ToString();
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    static string ReadEnvironment(int processId)
    {
        try
        {
            return File.ReadAllText($"/proc/{processId}/environ");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // It has just ended, or belongs to another user.
            return "";
        }
    }
}
