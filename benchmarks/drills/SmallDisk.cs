using System.Diagnostics;

namespace Benchmarks.Drills;

/// <summary>
/// A file system of a few megabytes in a private mount namespace. It needs no administrator, no other program sees it, and it goes
/// with the last process that uses it.
/// </summary>
sealed class SmallDisk : IDisposable
{
    const int Megabytes = 16;

    readonly Process _keeper;
    readonly string _filler;

    public SmallDisk(string folder)
    {
        Directory.CreateDirectory(folder);
        var script = $"mount -t tmpfs -o size={Megabytes}m tmpfs \"$0\" && echo ready && read -r _";
        _keeper = Process.Start(
            new ProcessStartInfo("unshare", ["--map-root-user", "--mount", "sh", "-c", script, folder])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            }
        )!;
        if (_keeper.StandardOutput.ReadLine() != "ready")
            throw new InvalidOperationException("This system does not let a user mount a private file system.");
        _filler = $"{Root}{folder}/filler";
    }

    /// <summary>The prefix of a path that leads into the namespace from outside.</summary>
    public string Root => $"/proc/{_keeper.Id}/root";

    /// <summary>The prefix of a command that runs in the namespace.</summary>
    public string[] EnterCommand => ["nsenter", $"--target={_keeper.Id}", "--user", "--mount", "--preserve-credentials"];

    public void Fill()
    {
        using var file = new FileStream(_filler, FileMode.Append, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            file.Write(new byte[Megabytes << 20]);
        }
        catch (IOException)
        {
            return;
        }
        throw new InvalidOperationException("The disk did not fill up.");
    }

    public void Free() => File.Delete(_filler);

    public void Dispose()
    {
        _keeper.StandardInput.Close();
        _keeper.WaitForExit();
        _keeper.Dispose();
    }
}
