/*
 * Starts the built client as a process of its own and judges it by its exit code and what it
 * writes to the error stream. Start launches it and End waits for it and collects both; between
 * them a test may act on its window through Hands.
 */
using System.Diagnostics;

namespace Tests.EngineLayer;

/// <summary>The client as players start it.</summary>
[Collection(WindowTests.Name)]
public class ClientProgramTests
{
    static Process Start(string? display = null)
    {
        var program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../client/release/crossfray-client.dll"));
        Assert.True(File.Exists(program), $"{program} is missing: build the whole solution.");
        var start = new ProcessStartInfo("dotnet", [program]) { RedirectStandardError = true };
        // This player has not given his consent, so he never logs in and can't disturb a game that is running on this machine.
        start.Environment["CROSSFRAY_USER"] = Path.Combine(Path.GetTempPath(), $"crossfray-test-player-{Environment.UserName}");
        if (display is not null)
            start.Environment["DISPLAY"] = display;
        return Process.Start(start)!;
    }

    static (int ExitCode, string Errors) End(Process process)
    {
        // Reading begins before the wait, because a client that fills the pipe would otherwise
        // block and never exit.
        var errors = process.StandardError.ReadToEndAsync();
        if (!process.WaitForExit(60_000))
            process.Kill();
        return (process.ExitCode, errors.Result);
    }

    [Fact]
    public void ClosingTheWindowWhileItLoadsEndsTheProgram()
    {
        using var client = Start();
        using (var hands = new Hands("Crossfray", seconds: 60))
            hands.Close();
        var (exitCode, errors) = End(client);
        Assert.Equal(0, exitCode);
        // Lines of a .NET stack trace begin like this, so an exception that was only printed fails
        // the test too.
        Assert.DoesNotContain("   at ", errors);
    }

    [Fact]
    public void WithoutAScreenItSaysWhatIsMissing()
    {
        // The display number goes only to the child process, and the message must name it.
        using var client = Start(display: ":98765");
        var (exitCode, errors) = End(client);
        Assert.Equal(1, exitCode);
        Assert.Contains(":98765", errors);
        Assert.Contains("libgl1-mesa-dri", errors);
    }
}
