namespace Engine;

/// <summary>The program's console output.</summary>
public sealed class MessageConsole(TextWriter output, TextWriter errors)
{
    /// <summary>The console of the process.</summary>
    public MessageConsole()
        : this(Console.Out, Console.Error) { }

    /// <summary>Writes an informational message.</summary>
    public void Info(string message, object? context = null) => Write(output, message, context);

    /// <summary>Writes a warning.</summary>
    public void Warning(string message, object? context = null) => Write(errors, message, context);

    /// <summary>Writes an error.</summary>
    public void Error(string message, object? context = null) => Write(errors, message, context);

    /// <summary>Writes an unhandled exception.</summary>
    public void Exception(Exception exception, object? context = null) => Write(errors, exception.ToString(), context);

    static void Write(TextWriter writer, string message, object? context) =>
        writer.WriteLine(context is null ? message : $"{message} [{context}]");
}
