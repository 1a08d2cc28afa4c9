using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Reads mouse presses and touches from the operating system. The window library only polls buttons, so it misses taps between two frames,
/// and it has no touch input.
/// </summary>
abstract partial class SystemInput
{
    /// <summary>Opens the reader for this operating system; null if there is none.</summary>
    public static SystemInput? Open()
    {
        try
        {
            return OperatingSystem.IsWindows() ? new Windows()
                : OperatingSystem.IsLinux() ? XInput.Connect()
                : null;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Reports touches, and returns the mouse buttons pressed since the last call, anywhere on the screen: bit 0 is the left one, bit 1 the
    /// right one and bit 2 the middle one.
    /// </summary>
    public abstract int Read(InputFeed feed, int windowHeight);

    sealed partial class Windows : SystemInput
    {
        const int AreButtonsSwapped = 23;

        public override int Read(InputFeed feed, int windowHeight)
        {
            // The key states are those of the physical buttons.
            var (left, right) = GetSystemMetrics(AreButtonsSwapped) == 0 ? (1, 2) : (2, 1);
            return (GetAsyncKeyState(left) & 1) | (GetAsyncKeyState(right) & 1) << 1 | (GetAsyncKeyState(4) & 1) << 2;
        }

        [LibraryImport("user32.dll")]
        private static partial int GetSystemMetrics(int index);

        [LibraryImport("user32.dll")]
        private static partial short GetAsyncKeyState(int key);
    }
}
