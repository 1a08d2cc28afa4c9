using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Inhibits the screen saver, since a player watching a match gives no input.</summary>
static partial class ScreenSaver
{
    const uint Continuous = 0x80000000,
        SystemRequired = 1,
        DisplayRequired = 2;

    /// <summary>Keeps the screen awake until the process ends, where the system lets a program ask for that.</summary>
    public static void Inhibit()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                _ = SetThreadExecutionState(Continuous | SystemRequired | DisplayRequired);
            else if (OperatingSystem.IsLinux() && XOpenDisplay(0) is var display and not 0)
            {
                // Holds as long as this connection does.
                XScreenSaverSuspend(display, 1);
                _ = XFlush(display);
            }
        }
        catch (DllNotFoundException)
        {
            // Not every Linux has the library for it.
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, int suspends);
}
