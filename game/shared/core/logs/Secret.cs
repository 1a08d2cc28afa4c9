namespace Core.Logging;

/// <summary>Session keys and logins give access to an account, so logs get only enough of them to tell them apart.</summary>
public static class Secret
{
    const int LongestPrefix = 8;

    /// <summary>Keeps at most the first quarter of the text.</summary>
    public static string Shorten(string? secret) =>
        string.IsNullOrEmpty(secret) ? "" : $"{secret[..Math.Min(LongestPrefix, secret.Length / 4)]}...";
}
