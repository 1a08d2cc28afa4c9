/*
 * Paints a round coin pixel by pixel when the class is first used and shares that one sprite among
 * all prices.
 */
using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>The currency icon of the mock-up.</summary>
static class Coin
{
    const int Size = 72;

    public static Sprite Sprite { get; } = new("Coin", new Texture("Coin", Size, Size, Paint()));

    static byte[] Paint()
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            // Moves the pixel's middle into -1 to 1, so column 0 gives about -0.986 and column 71
            // about 0.986.
            var x = (i % Size + 0.5f) / Size * 2 - 1;
            var y = (i / Size + 0.5f) / Size * 2 - 1;
            var radius = MathF.Sqrt(x * x + y * y);
            var color =
                radius > 0.84f ? Color.Hex("#7A4300")
                : radius > 0.62f ? Color.Hex("#FFE08A")
                : Color.Lerp(Color.Hex("#FFC53D"), Color.Hex("#E08A12"), (x + y) / 2 + 0.5f);
            // Alpha drops from 1 at radius 0.952 to 0 at 0.98, a width of one pixel, which smooths
            // the edge. The clamp keeps it within a byte.
            var bytes = new Vector4(color.R, color.G, color.B, Math.Clamp((0.98f - radius) * Size / 2, 0, 1)) * 255;
            pixels[i * 4] = (byte)bytes.X;
            pixels[i * 4 + 1] = (byte)bytes.Y;
            pixels[i * 4 + 2] = (byte)bytes.Z;
            pixels[i * 4 + 3] = (byte)bytes.W;
        }
        return pixels;
    }
}
