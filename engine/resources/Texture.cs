namespace Engine;

/// <summary>A picture that can be drawn. Its size is known without decoding it.</summary>
public class Texture
{
    readonly byte[] _pixels = [];
    readonly PngFile? _file;
    WeakReference<byte[]>? _decoded;

    /// <summary>A picture of four bytes a pixel (red, green, blue, alpha), the upper row first.</summary>
    public Texture(string name, int width, int height, byte[] pixels)
        : this(name, width, height)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException(
                $"The texture \"{name}\" needs {width * height * 4} bytes for {width} × {height} pixels, not {pixels.Length}.",
                nameof(pixels)
            );
        _pixels = pixels;
    }

    Texture(string name, PngFile file)
        : this(name, file.Width, file.Height) => _file = file;

    private protected Texture(string name, int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Name = name;
        Width = width;
        Height = height;
    }

    /// <summary>The name it has in its file.</summary>
    public string Name { get; }

    /// <summary>Pixels from left to right.</summary>
    public int Width { get; }

    /// <summary>Pixels from top to bottom.</summary>
    public int Height { get; }

    /// <summary>True for bilinear filtering, false for nearest-neighbour.</summary>
    public bool IsSmooth { get; init; } = true;

    /// <summary>True if the texture repeats, false if it clamps to its edges.</summary>
    public bool Repeats { get; init; }

    /// <summary>
    /// Four bytes a pixel (red, green, blue, alpha), the upper row first; empty for a render target. A file is decoded when this is first
    /// asked for, on any thread, and again once nobody has used the pixels for a while.
    /// </summary>
    public ReadOnlyMemory<byte> Pixels
    {
        get
        {
            if (_file is null)
                return _pixels;
            if (_decoded is null || !_decoded.TryGetTarget(out var pixels))
                _decoded = new WeakReference<byte[]>(pixels = Decode(_file));
            return pixels;
        }
    }

    /// <summary>A picture that is damaged behind its header is found so late that the game has to go on without it.</summary>
    byte[] Decode(PngFile file)
    {
        try
        {
            return file.ReadPixels();
        }
        catch (Exception)
        {
            new MessageConsole().Error($"The picture \"{Name}\" is damaged and will not show.");
            return new byte[Width * Height * 4];
        }
    }

    internal static Texture FromPng(string name, byte[] file) => FromPng(name, file, repeats: false);

    internal static Texture FromPng(string name, byte[] file, bool repeats) => new(name, new PngFile(file)) { Repeats = repeats };
}
