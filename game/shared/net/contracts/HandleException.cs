namespace App.Network;

/// <summary>Wraps an exception thrown by a subscriber or a message handler.</summary>
public class HandleException : Exception
{
    public HandleException(string message, Exception innerException)
        : base(message, innerException) { }

    public HandleException(Exception innerException)
        : base("", innerException) { }
}
