/*
 * Computes MD5 digests along one path: text is encoded to bytes, as UTF-8 unless an encoding is
 * given, and hashed by GetHash(byte[]), whose result GetHashString writes as hexadecimal. The
 * encoding matters, since the same text in other bytes has another digest.
 */
using System.Security.Cryptography;
using System.Text;

namespace Game.Utilities;

/// <summary>MD5 digests as bytes or 32 upper-case hexadecimal digits. They identify content and give no security.</summary>
public static class MD5Core
{
    /// <summary>
    /// Only null is refused; an empty array has a digest too.
    /// </summary>
    public static byte[] GetHash(byte[] input) => MD5.HashData(input ?? throw NoInput());

    public static byte[] GetHash(string input, Encoding encoding) => GetHash(Encode(input, encoding, nameof(GetHash)));

    public static byte[] GetHash(string input) => GetHash(input, Encoding.UTF8);

    public static string GetHashString(byte[] input) => Convert.ToHexString(GetHash(input));

    public static string GetHashString(string input, Encoding encoding) => GetHashString(Encode(input, encoding, nameof(GetHashString)));

    public static string GetHashString(string input) => GetHashString(input, Encoding.UTF8);

    /// <summary>
    /// The caller's name goes into the message, so that it suggests the matching overload. A null
    /// input is reported before a null encoding.
    /// </summary>
    static byte[] Encode(string input, Encoding encoding, string caller)
    {
        if (input is null)
            throw NoInput();
        if (encoding is null)
            throw new ArgumentNullException(
                nameof(encoding),
                $"Unable to calculate hash over a string without a default encoding. Consider using the {caller}(string) overload to use UTF8 Encoding"
            );
        return encoding.GetBytes(input);
    }

    static ArgumentNullException NoInput() => new("input", "Unable to calculate hash over null input data");
}
