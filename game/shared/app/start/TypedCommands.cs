using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace App;

/// <summary>Carries out the lines that a developer types into the terminal of a server.</summary>
public static class TypedCommands
{
    const int ReadingInTheBackground = 21;
    const nint Ignore = 1;
    static readonly TimeSpan _pause = TimeSpan.FromSeconds(1);

    public static void Listen(World world, CommandConsole commands)
    {
        // A background process would be suspended when it reads the terminal; ignoring the signal prevents that.
        if (!OperatingSystem.IsWindows())
            SetSignalHandler(ReadingInTheBackground, Ignore);
        new Thread(() => Read(world, commands)) { IsBackground = true, Name = "Typed commands" }.Start();
    }

    static void Read(World world, CommandConsole commands)
    {
        while (true)
        {
            try
            {
                using var input = new StreamReader(OpenInput());
                while (input.ReadLine() is { } line)
                    world.Post(() => Execute(line));
                // Ctrl+D ends the input of a terminal, too, but more can be typed afterwards.
                if (Console.IsInputRedirected)
                    return;
            }
            catch (IOException)
            {
                // A terminal can't be read from the background, but the process may be brought back.
            }
            catch (UnauthorizedAccessException)
            {
                // "nohup" leaves an input that can only be written.
                return;
            }
            Thread.Sleep(_pause);
        }

        void Execute(string line)
        {
            if (commands.Execute(line) is { Length: > 0 } answer)
                world.Host.Console.Info(answer);
        }
    }

    /// <summary>Outside Windows, the console stream would change the terminal's settings, which suspends a background process.</summary>
    static Stream OpenInput() =>
        OperatingSystem.IsWindows()
            ? StandardInput.Take()
            : new FileStream(new SafeFileHandle(0, ownsHandle: false), FileAccess.Read, bufferSize: 1);

    [DllImport("libc", EntryPoint = "signal")]
    static extern nint SetSignalHandler(int signal, nint handler);
}
