namespace EngineCore.Utils;

public static class Mask
{
    /// <summary>Whether every bit of the value is set in the mask.</summary>
    public static bool CheckContainsInMask(int mask, int value) => (mask | value) == mask;

    public static bool CheckContainsInMask(float mask, int value) => CheckContainsInMask((int)mask, value);

    public static int GetOrMask(int mask, int value) => mask | value;

    /// <summary>Whether two masks share a bit. If they share the sign bit the result is false.</summary>
    public static bool CheckMasksIntersection(int mask1, int mask2) => (mask1 & mask2) > 0;

    public static bool CheckMasksIntersection(uint mask1, uint mask2) => (mask1 & mask2) != 0;
}
