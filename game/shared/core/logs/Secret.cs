using System.Security.Cryptography;
using System.Text;

namespace Core.Logging;

/// <summary>Session keys and logins give access to an account, so logs get only enough of them to tell them apart.</summary>
public static class Secret
{
    const int LongestPrefix = 8;

    /// <summary>Keeps at most the first quarter of the text.</summary>
    public static string Shorten(string? secret) =>
        string.IsNullOrEmpty(secret) ? "" : $"{secret[..Math.Min(LongestPrefix, secret.Length / 4)]}...";

    /// <summary>Gives away no part of the text. For random secrets only: a guessable one could be found by trying.</summary>
    public static string Hash(string? secret) =>
        string.IsNullOrEmpty(secret) ? "" : $"#{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)), 0, 4)}";
}
