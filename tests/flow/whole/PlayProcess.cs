using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tests.Flow;

/// <summary>One run of ./play. Disposing it kills whatever is still running.</summary>
sealed class PlayProcess : IDisposable
{
    /// <summary>Ends before ./test gives up a test that hangs, which would not tell for what it has waited.</summary>
    static readonly TimeSpan _patience = TimeSpan.FromMinutes(3);

    readonly Installation _installation;
    readonly Process _process;
    readonly ConcurrentQueue<string> _output = [];

    public PlayProcess(Installation installation)
    {
        _installation = installation;
        if (File.Exists(installation.ClientLog))
            File.Move(installation.ClientLog, Path.ChangeExtension(installation.ClientLog, "earlier.log"), overwrite: true);
        _process = Process.Start(
            new ProcessStartInfo(Path.Combine(Path.GetDirectoryName(Library.FindContentFolder())!, "play"))
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment =
                {
                    ["CROSSFRAY_USER"] = installation.UserFolder,
                    ["CROSSFRAY_VAR"] = installation.VarFolder,
                    // If ./play has to compile, it must not leave a compiler server behind.
                    ["UseSharedCompilation"] = "false",
                },
            }
        )!;
        _process.OutputDataReceived += Keep;
        _process.ErrorDataReceived += Keep;
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    public string Output => string.Join('\n', _output);
    public string[] ClientLog => Installation.ReadLines(_installation.ClientLog);

    /// <summary>The template paths of the open screens, the oldest first.</summary>
    public List<string> OpenScreens
    {
        get
        {
            List<string> screens = [];
            foreach (var line in ClientLog)
                if (line.Split(' ') is [_, "Screen", "opened:", var opened])
                    screens.Add(opened);
                else if (line.Split(' ') is [_, "Screen", "closed:", var closed])
                    screens.Remove(closed);
            return screens;
        }
    }

    public bool HasLogged(string text) => ClientLog.Any(line => line.Contains(text));

    /// <summary>Waits for a condition, and meanwhile repeats what should bring it about.</summary>
    public void Until(string what, Func<bool> isSo, Action? attempt = null)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); Thread.Sleep(50))
        {
            Assert.False(_process.HasExited, $"./play ended before {what}.");
            Assert.False(HasLogged("[Error]") || HasLogged("[Exception]"), $"The client logged an error before {what}.");
            Assert.True(watch.Elapsed < _patience, $"Waited in vain for {what}. Open screens: {string.Join(", ", OpenScreens)}");
            attempt?.Invoke();
        }
    }

    public int WaitForExit()
    {
        Assert.True(_process.WaitForExitAsync().Wait(_patience), "./play did not end.");
        return _process.ExitCode;
    }

    public void Dispose()
    {
        _process.Kill(entireProcessTree: true);
        SpinWait.SpinUntil(() => _installation.FindProcesses().Count == 0, TimeSpan.FromSeconds(30));
        _process.Dispose();
    }

    void Keep(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is not null)
            _output.Enqueue(line.Data);
    }
}
