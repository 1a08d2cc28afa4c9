namespace Engine;

/// <summary>A picture that can be drawn. Its size is known without decoding it.</summary>
public class Texture
{
    readonly Func<byte[]>? _decode;

    /// <summary>A picture of four bytes a pixel (red, green, blue, alpha), the upper row first.</summary>
    public Texture(string name, int width, int height, byte[] pixels) : this(name, width, height, () => pixels)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"The texture \"{name}\" needs {width * height * 4} bytes for {width} × {height} pixels, not {pixels.Length}.", nameof(pixels));
    }

    private protected Texture(string name, int width, int height, Func<byte[]>? decode)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Name = name;
        Width = width;
        Height = height;
        _decode = decode;
    }

    /// <summary>The name it has in its file.</summary>
    public string Name { get; }

    /// <summary>Pixels from left to right.</summary>
    public int Width { get; }

    /// <summary>Pixels from top to bottom.</summary>
    public int Height { get; }

    /// <summary>True if pixels blend into each other when enlarged, false if they stay squares.</summary>
    public bool IsSmooth { get; init; } = true;

    /// <summary>True if the picture repeats beyond its edges, false if its edge goes on.</summary>
    public bool Repeats { get; init; }

    /// <summary>
    /// Four bytes a pixel (red, green, blue, alpha), the upper row first; nothing for what is drawn into. A file is decoded anew
    /// by each call, on any thread: keep what comes of it.
    /// </summary>
    public byte[] ReadPixels() => _decode?.Invoke() ?? [];

    internal static Texture FromPng(string name, byte[] file) => FromPng(name, file, repeats: false);

    internal static Texture FromPng(string name, byte[] file, bool repeats)
    {
        var png = new PngFile(file);
        return new Texture(name, png.Width, png.Height, png.ReadPixels) { Repeats = repeats };
    }
}

/// <summary>A texture that cameras draw into. Exists at once, opaque black, with 32 bits of colour and 16 of depth.</summary>
public sealed class RenderTexture(int width, int height) : Texture("", width, height, decode: null)
{
    /// <summary>True once nobody needs it any more: its memory may go.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Gives its memory back. A second time does nothing.</summary>
    public void Release() => IsReleased = true;
}
