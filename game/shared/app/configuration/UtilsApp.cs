using System.Text;
using Game.Utilities;

namespace App;

public static class UtilsApp
{
    /// <summary>The password digest stored for an account. Non-ASCII characters count as "?"; existing accounts rely on that.</summary>
    public static string CreateMD5(string text) => MD5Core.GetHashString(text, Encoding.ASCII);
}
