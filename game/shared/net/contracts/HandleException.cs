namespace App.Network;

/// <summary>Carries what a subscriber or a message handler threw.</summary>
public class HandleException : Exception
{
    public HandleException(string message, Exception innerException)
        : base(message, innerException) { }

    public HandleException(Exception innerException)
        : base("", innerException) { }
}
