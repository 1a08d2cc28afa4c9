/*
 * Reads a typed value from string parameters, checking the type, then the key, then the text, with
 * a different exception for each failure.
 */
using System.Globalization;

namespace Game.Utilities;

public static class GameInfoExtensions
{
    /// <summary>One of the custom parameters of a match, as int, float or string.</summary>
    public static T GetCustomParam<T>(this IReadOnlyDictionary<string, string> customParams, string paramName)
    {
        if (typeof(T) != typeof(int) && typeof(T) != typeof(float) && typeof(T) != typeof(string))
            throw new NotImplementedException($"{nameof(GetCustomParam)}. Not supported type: {typeof(T).Name}");
        if (!customParams.TryGetValue(paramName, out var text))
            throw new KeyNotFoundException($"GetCustomParam. Not found param: {paramName}");
        try
        {
            // The invariant culture makes "1.5" the same float under any system locale; read as
            // int it throws.
            return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            // Overflow, such as 3000000000 read as int, is also reported as FormatException, with
            // the cause kept inside.
            throw new FormatException($"GetCustomParam. Can't parce param: {text}", error);
        }
    }
}
