using System.Diagnostics;
using System.Text.RegularExpressions;
using App;
using Core.ErrorHandling;

namespace Launcher;

/// <summary>One role as a child process. It gets neither the terminal's input nor its output.</summary>
sealed class RoleProcess : IDisposable
{
    readonly Process _process;
    readonly Stream _input;
    readonly Stopwatch _age = Stopwatch.StartNew();
    volatile string _lastError = "";

    /// <param name="log">Takes the role's output, which is dropped otherwise: servers write their own log files.</param>
    public RoleProcess(string role, TextWriter? log = null)
    {
        Role = role;
        // The programs lie side by side, each in the folder of its build configuration.
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        var program = Path.Combine(own.Parent!.Parent!.FullName, role, own.Name, $"crossfray-{role}.dll");
        if (!File.Exists(program))
            throw new SetupException($"The program {program} is missing. Start the game with ./play, which builds it.");
        var host = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? Environment.ProcessPath! : "dotnet";
        _process = Process.Start(
            new ProcessStartInfo(host, [program])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment = { [LauncherLink.Variable] = "1" },
            }
        )!;
        _input = _process.StandardInput.BaseStream;
        _process.OutputDataReceived += (_, line) => Write(line.Data);
        _process.ErrorDataReceived += (_, line) =>
        {
            Write(line.Data);
            // Indented and marked lines continue an error, and no role ends because of a warning.
            if (line.Data is [not (' ' or '|'), ..] && !line.Data.StartsWith("[Warning]"))
                _lastError = line.Data;
        };
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();

        void Write(string? line)
        {
            if (line is not null)
                log?.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {line}");
        }
    }

    public string Role { get; }
    public bool HasExited => _process.HasExited;
    public TimeSpan Age => _age.Elapsed;
    public int ExitCode => _process.ExitCode;

    /// <summary>The last error of an ended role, for players: without the console's mark, such as "[Error]".</summary>
    public string ReadLastError()
    {
        // Waits briefly for the rest of the output. A browser that the role opened could hold the pipes for ever.
        _process.WaitForExitAsync().Wait(TimeSpan.FromSeconds(1));
        return Regex.Replace(_lastError, @"^\[\w+\] ", "");
    }

    /// <summary>Lets the client begin its start sequence.</summary>
    public void TellThatServersAreUp()
    {
        try
        {
            _input.WriteByte((byte)'\n');
        }
        catch (IOException)
        {
            // It has ended already, which its exit code reports.
        }
    }

    /// <summary>Closes the role's standard input, which makes it shut down cleanly.</summary>
    public void AskToEnd() => _input.Dispose();

    /// <summary>Kills the role if it does not end in time, and then returns false.</summary>
    public bool End(TimeSpan patience)
    {
        AskToEnd();
        if (_process.WaitForExit(patience))
            return true;
        _process.Kill();
        return false;
    }

    public void Dispose()
    {
        AskToEnd();
        _process.Dispose();
    }
}
