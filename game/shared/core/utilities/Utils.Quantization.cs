namespace Game.Utilities;

// Both ends of the battle protocol must round alike: constants, clamping and rounding are part of it.
public static partial class Utils
{
    /// <summary>The number of quantisation steps. It is even, so that 0 is exact; 255 is never written.</summary>
    public const int ByteHack = 254;

    /// <summary>0..1 to a byte.</summary>
    public static byte GetByteFromPositiveFloat(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * ByteHack);

    /// <summary>A byte to 0..1; 255 lies a little above.</summary>
    public static float GetByteProgress(byte value) => value / (float)ByteHack;

    /// <summary>-1..1 to a byte.</summary>
    public static byte GetByteFromNormalizedFloat(float value) => GetByteFromPositiveFloat(GetUnsignedProgress(value));

    /// <summary>A byte to -1..1.</summary>
    public static float GetNormalizedFloatFromByte(byte value) => GetSignedProgress(GetByteProgress(value));

    /// <summary>Writes x and y, each in -1..1, as two bytes.</summary>
    public static void WriteNormalizeVector2ToByte2(Vector2 vector, SNetworkWriter writer)
    {
        writer.Write(GetByteFromNormalizedFloat(vector.X));
        writer.Write(GetByteFromNormalizedFloat(vector.Y));
    }

    public static Vector2 ReadNormalizeVector2FromByte2(SNetworkReader reader) =>
        new(GetNormalizedFloatFromByte(reader.ReadByte()), GetNormalizedFloatFromByte(reader.ReadByte()));

    /// <summary>Writes x, y and z, each in -1..1, as three bytes.</summary>
    public static void WriteNormalizeVector3ToByte3(Vector3 vector, SNetworkWriter writer)
    {
        WriteNormalizeVector2ToByte2(new(vector.X, vector.Y), writer);
        writer.Write(GetByteFromNormalizedFloat(vector.Z));
    }

    public static Vector3 ReadNormalizeVector3FromByte3(SNetworkReader reader) =>
        new(ReadNormalizeVector2FromByte2(reader), GetNormalizedFloatFromByte(reader.ReadByte()));

    /// <summary>-1..1 to a signed byte.</summary>
    public static sbyte GetSByteByProgress(float progress) => (sbyte)MathF.Round(Math.Clamp(progress, -1, 1) * sbyte.MaxValue);

    /// <summary>A signed byte to -1..1.</summary>
    public static float GetSByteProgress(sbyte value) => GetSignedProgress((value + sbyte.MaxValue) / (float)ByteHack);

    /// <summary>-1..1 to 0..1.</summary>
    public static float GetUnsignedProgress(float value) => Math.Clamp((value + 1) * 0.5f, 0, 1);

    /// <summary>0..1 to -1..1.</summary>
    public static float GetSignedProgress(float value) => Math.Clamp(value, 0, 1) * 2 - 1;

    /// <summary>The nearest multiple of a step; a step of 0 leaves the value.</summary>
    public static int ClampBySize(int value, int clampSize) =>
        clampSize == 0 ? value : (int)MathF.Round((float)value / clampSize) * clampSize;

    /// <inheritdoc cref="ClampBySize(int, int)"/>
    public static float ClampBySize(float value, float clampSize) =>
        clampSize < 0.0001f ? value : (int)MathF.Round(value / clampSize) * clampSize;

    /// <summary>
    /// Rounds to a step that grows with the value: that of the first limit above the value, or the last one. Limits must ascend.
    /// </summary>
    public static int ClampBySize(int value, IReadOnlyList<(int Below, int Step)> clampBehaviour)
    {
        var step = clampBehaviour.Count > 0 ? clampBehaviour[^1].Step : 1;
        foreach (var (below, smaller) in clampBehaviour)
        {
            if (below <= value)
                continue;
            step = smaller;
            break;
        }
        return ClampBySize(value, step);
    }
}
