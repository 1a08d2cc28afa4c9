/*
 * Puts a direction on the wire as its two signed bytes, x before y, without the decoded vector.
 */
namespace ApplicationSystems;

public static class ExactNormalizedVector2Extensions
{
    public static void Write(this SNetworkWriter writer, ExactNormalizedVector2 vector)
    {
        writer.Write(vector.xByte);
        writer.Write(vector.yByte);
    }

    /// <summary>
    /// Arguments are evaluated in order, so x is read first.
    /// </summary>
    public static ExactNormalizedVector2 ReadExactNormalizedVector2(this SNetworkReader reader) =>
        new(reader.ReadSByte(), reader.ReadSByte());
}
