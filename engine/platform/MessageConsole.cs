using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The severity of a console message.</summary>
public enum MessageKind
{
    /// <summary>Information.</summary>
    Info,

    /// <summary>Something is doubtful.</summary>
    Warning,

    /// <summary>Something has failed.</summary>
    Error,

    /// <summary>An exception that nobody handled.</summary>
    Exception,
}

/// <summary>The program's console output. All but informational messages begin with their kind, such as "[Error]".</summary>
public sealed partial class MessageConsole(TextWriter output, TextWriter errors)
{
    readonly TolerantWriter _output = new(output);
    readonly TolerantWriter _errors = new(errors);

    /// <summary>The console of the process.</summary>
    public MessageConsole()
        : this(Console.Out, Console.Error) { }

    /// <summary>After each message, on the thread that wrote it.</summary>
    public event Action<MessageKind, string>? Written;

    /// <summary>Writes an informational message.</summary>
    public void Info(string message, object? context = null) => Write(MessageKind.Info, message, context);

    /// <summary>Writes a warning.</summary>
    public void Warning(string message, object? context = null) => Write(MessageKind.Warning, message, context);

    /// <summary>Writes an error.</summary>
    public void Error(string message, object? context = null) => Write(MessageKind.Error, message, context);

    /// <summary>Writes the error that ends the program. On Windows, a program that was started without a console shows it in a message window.</summary>
    public void FatalError(string message)
    {
        const uint ErrorIcon = 0x10;
        Error(message);
        // Nobody could close the window of a service.
        if (OperatingSystem.IsWindows() && Environment.UserInteractive && Console.OpenStandardError() == Stream.Null)
            _ = ShowMessage(0, message, AppDomain.CurrentDomain.FriendlyName, ErrorIcon);
    }

    /// <summary>Writes an unhandled exception.</summary>
    public void Exception(Exception exception, object? context = null) => Write(MessageKind.Exception, exception.ToString(), context);

    void Write(MessageKind kind, string message, object? context)
    {
        var line = context is null ? message : $"{message} [{context}]";
        if (kind == MessageKind.Info)
            _output.WriteLine(line);
        else
            _errors.WriteLine($"[{kind}] {line}");
        Written?.Invoke(kind, message);
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowMessage(nint owner, string text, string title, uint look);
}
