/*
 * Builds a readable report of an exception by recursion along InnerException, so that each cause
 * stands above the exception that wraps it.
 */
using System.Text;
using Core.ErrorHandling;

namespace Game.Utilities;

public static partial class Utils
{
    /// <summary>The full text of an exception, innermost cause first.</summary>
    public static string GetTextForException(Exception exception)
    {
        // Tested at every level, so a SetupException found as a cause also adds only its message
        // and ends the recursion.
        if (exception is SetupException)
            return exception.Message;
        var text = new StringBuilder();
        if (exception.InnerException is { } cause)
            text.AppendLine(GetTextForException(cause));
        return text.AppendLine($"---Exception---: {exception.GetType().FullName}")
            .AppendLine($"---Message---: {exception.Message}")
            .AppendLine($"---StackTrace---: {exception.StackTrace}")
            .AppendLine()
            .AppendLine()
            .ToString();
    }
}
