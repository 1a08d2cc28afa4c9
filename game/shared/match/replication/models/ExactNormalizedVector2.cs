/*
 * Keeps a direction as two signed bytes and decodes them once, on construction, into the vector
 * used for calculations. Both constructors end in the same decoding, and equality and hash look
 * only at the bytes.
 */
using Game.Utilities;

namespace ApplicationSystems;

/// <summary>A direction of length 1 or less, quantised to two signed bytes.</summary>
public readonly struct ExactNormalizedVector2 : IEquatable<ExactNormalizedVector2>
{
    public readonly sbyte xByte;
    public readonly sbyte yByte;

    /// <summary>The decoded vector.</summary>
    public readonly Vector2 Vector;

    public ExactNormalizedVector2(sbyte x, sbyte y)
    {
        // Raises -128 to -127, so that both signs have the same range and a decoded component
        // cannot pass -1.
        xByte = Math.Max(x, (sbyte)-sbyte.MaxValue);
        yByte = Math.Max(y, (sbyte)-sbyte.MaxValue);
        Vector = CalcVector(xByte, yByte);
    }

    /// <summary>A vector longer than 1 is shortened to 1.</summary>
    public ExactNormalizedVector2(Vector2 vector)
    {
        // A zero vector has a squared length of 0 and skips the division.
        if (vector.LengthSquared() > 1)
            vector /= vector.Length();
        xByte = Utils.GetSByteByProgress(vector.X);
        yByte = Utils.GetSByteByProgress(vector.Y);
        // Decoded from the bytes instead of keeping the input, so that the sender calculates with
        // the same rounded direction that the receiver rebuilds.
        Vector = CalcVector(xByte, yByte);
    }

    public static ExactNormalizedVector2 Zero => default;

    public static Vector2 CalcVector(sbyte x, sbyte y) => new(Utils.GetSByteProgress(x), Utils.GetSByteProgress(y));

    public static bool operator ==(ExactNormalizedVector2 a, ExactNormalizedVector2 b) => a.Equals(b);

    public static bool operator !=(ExactNormalizedVector2 a, ExactNormalizedVector2 b) => !a.Equals(b);

    /// <summary>
    /// The scaled vector is quantised again, so its length can differ slightly from maxLength.
    /// </summary>
    public ExactNormalizedVector2 ClampMagnitude(float maxLength) =>
        new(Vector.LengthSquared() > maxLength * maxLength ? Vector / Vector.Length() * maxLength : Vector);

    public bool Equals(ExactNormalizedVector2 other) => xByte == other.xByte && yByte == other.yByte;

    public override bool Equals(object? other) => other is ExactNormalizedVector2 vector && Equals(vector);

    /// <summary>
    /// Steps of 512 exceed the range of x, so different pairs give different hashes: (1, 0) gives 1
    /// and (0, 1) gives 512.
    /// </summary>
    public override int GetHashCode() => xByte + yByte * 512;

    public override string ToString() => Vector.ToString();
}
