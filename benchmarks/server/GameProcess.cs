using System.Diagnostics;

namespace Benchmarks.Servers;

/// <summary>A role as a real process. Disposing it kills it.</summary>
sealed class GameProcess : IDisposable
{
    readonly Process _process;
    readonly Thread[] _readers;

    /// <param name="folder">Takes the folders of the server roles, or is the player's folder.</param>
    /// <param name="takeLine">Gets each printed line and whether it went to the error output, on another thread.</param>
    public GameProcess(string[] command, string folder, Action<string, bool>? takeLine = null)
    {
        _process = Process.Start(
            new ProcessStartInfo(command[0], command[1..])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment = { ["CROSSFRAY_VAR"] = folder, ["CROSSFRAY_USER"] = folder },
            }
        )!;
        _readers = [Read(_process.StandardOutput, isError: false), Read(_process.StandardError, isError: true)];

        // Dedicated threads, because a server blocks while its output pipe is full, and the thread pool may be busy with connections.
        Thread Read(StreamReader output, bool isError)
        {
            var reader = new Thread(() =>
            {
                while (output.ReadLine() is { } line)
                    takeLine?.Invoke(line, isError);
            })
            {
                IsBackground = true,
            };
            reader.Start();
            return reader;
        }
    }

    /// <summary>True once it has ended and all its output has been read.</summary>
    public bool HasExited => _process.HasExited && !_readers.Any(reader => reader.IsAlive);
    public int ExitCode => _process.ExitCode;
    public double ProcessorSeconds => Refreshed().TotalProcessorTime.TotalSeconds;
    public double Megabytes => Refreshed().WorkingSet64 / 1e6;
    public double PeakMegabytes => Refreshed().PeakWorkingSet64 / 1e6;

    /// <param name="programs">The folder of the roles' programs, if not this one's.</param>
    public static string[] CommandOf(string role, string? programs = null) =>
        ["dotnet", Path.Combine(programs ?? AppContext.BaseDirectory, $"crossfray-{role}.dll")];

    /// <summary>What the server prints is discarded.</summary>
    public static GameProcess StartServer(string role, string varFolder) => new(CommandOf(role), varFolder);

    public void Type(string line) => _process.StandardInput.WriteLine(line);

    /// <param name="name">Such as TERM, KILL, STOP or CONT.</param>
    public void Signal(string name)
    {
        using var kill = Process.Start("/bin/sh", ["-c", $"kill -{name} {_process.Id}"]);
        kill.WaitForExit();
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        Array.ForEach(_readers, reader => reader.Join());
        _process.Dispose();
    }

    Process Refreshed()
    {
        _process.Refresh();
        return _process;
    }
}
