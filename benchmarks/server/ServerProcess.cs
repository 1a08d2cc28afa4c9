using System.Diagnostics;

namespace Benchmarks.Servers;

/// <summary>A server role as the real program. What it prints is discarded.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process _process;

    public ServerProcess(string role, string varFolder)
    {
        _process = Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, $"crossfray-{role}.dll")])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment = { ["CROSSFRAY_VAR"] = varFolder },
            }
        )!;
        // Threads of their own: a server stands still while its pipe is full, and the thread pool is busy with connecting.
        foreach (var output in (StreamReader[])[_process.StandardOutput, _process.StandardError])
            new Thread(() => output.BaseStream.CopyTo(Stream.Null)) { IsBackground = true }.Start();
    }

    public bool HasExited => _process.HasExited;
    public double ProcessorSeconds => Refreshed().TotalProcessorTime.TotalSeconds;
    public double Megabytes => Refreshed().WorkingSet64 / 1e6;
    public double PeakMegabytes => Refreshed().PeakWorkingSet64 / 1e6;

    public void Type(string line) => _process.StandardInput.WriteLine(line);

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }

    Process Refreshed()
    {
        _process.Refresh();
        return _process;
    }
}
