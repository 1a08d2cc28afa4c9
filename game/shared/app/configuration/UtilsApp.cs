using System.Text;
using Game.Utilities;

namespace App;

public static class UtilsApp
{
    /// <summary>What accounts hold in place of a password. Letters outside ASCII all count as "?"; old accounts rely on it.</summary>
    public static string CreateMD5(string text) => MD5Core.GetHashString(text, Encoding.ASCII);
}
