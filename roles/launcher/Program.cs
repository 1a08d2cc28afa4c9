using System.Runtime.InteropServices;
using App;
using Core.ErrorHandling;
using Engine;
using Launcher;

// The terminal's place may be taken by a file.
Console.SetOut(new TolerantWriter(Console.Out));
Console.SetError(new TolerantWriter(Console.Error));
using var stop = new CancellationTokenSource();

// Disposed last, when the servers have ended.
using var closing = new TerminalClosing(stop.Cancel);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);

// After Ctrl+Z and "bg", .NET would set the terminal up again, for which the system stops the whole game once more.
using var continuation = OperatingSystem.IsWindows()
    ? null
    : PosixSignalRegistration.Create(PosixSignal.SIGCONT, signal => signal.Cancel = true);
try
{
    if (args is [var unknown, ..])
        throw new SetupException($"There is no \"./play {unknown}\". ./play starts the game, and ./play gallery the developer scenes.");
    return new GameLauncher(Role.RequireContentFolder(), Role.PlayerFolder, stop.Token).Run();
}
catch (OperationCanceledException)
{
    return 0;
}
catch (Exception exception) when (exception is SetupException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.Cancel();
}
