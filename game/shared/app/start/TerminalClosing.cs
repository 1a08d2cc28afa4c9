using System.Runtime.InteropServices;

namespace App;

/// <summary>
/// Lets a program shut down cleanly when its terminal is closed. Windows kills the program as soon as the signal's handler returns, so
/// there the handler waits until this is disposed. It has five seconds.
/// </summary>
public sealed class TerminalClosing : IDisposable
{
    readonly ManualResetEventSlim _hasEnded = new();
    readonly PosixSignalRegistration _registration;

    /// <param name="end">Makes the program end soon; called on another thread.</param>
    public TerminalClosing(Action end) =>
        _registration = PosixSignalRegistration.Create(
            PosixSignal.SIGHUP,
            signal =>
            {
                signal.Cancel = true;
                end();
                if (OperatingSystem.IsWindows())
                    _hasEnded.Wait();
            }
        );

    public void Dispose()
    {
        // In this order, because Windows removes no handler while one is running.
        _hasEnded.Set();
        _registration.Dispose();
    }
}
