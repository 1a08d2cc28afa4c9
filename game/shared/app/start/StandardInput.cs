using System.Runtime.InteropServices;

namespace App;

/// <summary>The standard input of this process, which has one reader.</summary>
static partial class StandardInput
{
    const int InputHandle = -10;

    /// <summary>
    /// Opens the input and hides it from everybody else. On Windows a query about a pipe blocks while somebody reads from it, and the
    /// SQLite library queries the standard input while it loads.
    /// </summary>
    public static Stream Take()
    {
        var input = Console.OpenStandardInput();
        if (OperatingSystem.IsWindows())
            SetStdHandle(InputHandle, 0);
        return input;
    }

    [LibraryImport("kernel32.dll")]
    private static partial int SetStdHandle(int which, nint handle);
}
