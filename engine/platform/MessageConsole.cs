namespace Engine;

/// <summary>Where a program speaks to whoever started it.</summary>
public sealed class MessageConsole(TextWriter output, TextWriter errors)
{
    /// <summary>The console of the process.</summary>
    public MessageConsole()
        : this(Console.Out, Console.Error) { }

    /// <summary>Something worth knowing.</summary>
    public void Info(string message, object? context = null) => Write(output, message, context);

    /// <summary>Something that may need attention.</summary>
    public void Warning(string message, object? context = null) => Write(errors, message, context);

    /// <summary>Something that went wrong.</summary>
    public void Error(string message, object? context = null) => Write(errors, message, context);

    /// <summary>Something that was thrown and that nobody handled.</summary>
    public void Exception(Exception exception, object? context = null) => Write(errors, exception.ToString(), context);

    static void Write(TextWriter writer, string message, object? context) =>
        writer.WriteLine(context is null ? message : $"{message} [{context}]");
}
