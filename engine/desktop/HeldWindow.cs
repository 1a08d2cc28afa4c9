using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Keeps a program going on Windows while the player holds the window's title bar or edge, or has its menu open. Meanwhile Windows runs an
/// event loop of its own: polling does not return until the player lets go, but timers still fire.
/// </summary>
sealed unsafe partial class HeldWindow : IDisposable
{
    const uint IsMovedOrSized = 2,
        HasMenu = 4;

    static Action? _step;
    readonly nint _timer;

    /// <param name="step">Called about 60 times a second while the window is held, on the window's thread.</param>
    public HeldWindow(Action step)
    {
        _step = step;
        _timer = SetTimer(0, 0, 16, &Tick);
    }

    public void Dispose()
    {
        _ = KillTimer(0, _timer);
        _step = null;
    }

    /// <summary>Ordinary polling fires the timer too, so it first checks whether the window is held.</summary>
    [UnmanagedCallersOnly]
    static void Tick(nint window, uint message, nint timer, uint time)
    {
        var state = new ThreadState { Size = sizeof(ThreadState) };
        if (GetGUIThreadInfo(GetCurrentThreadId(), &state) != 0 && (state.Flags & (IsMovedOrSized | HasMenu)) != 0)
            _step?.Invoke();
    }

    /// <summary>Only the flags matter here; six window handles and a rectangle follow them.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct ThreadState
    {
        public int Size;
        public uint Flags;
        fixed long _windows[6];
        fixed int _caret[4];
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetTimer(
        nint window,
        nint id,
        uint milliseconds,
        delegate* unmanaged<nint, uint, nint, uint, void> callback
    );

    [LibraryImport("user32.dll")]
    private static partial int KillTimer(nint window, nint id);

    [LibraryImport("user32.dll")]
    private static partial int GetGUIThreadInfo(uint thread, ThreadState* state);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();
}
