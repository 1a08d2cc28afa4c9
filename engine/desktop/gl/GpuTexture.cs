namespace Engine.Desktop;

/// <summary>A texture in GPU memory.</summary>
sealed unsafe class GpuTexture
{
    int _minFilter;

    public GpuTexture(int width, int height)
    {
        uint id;
        Gl.GenTextures(1, &id);
        Id = id;
        Width = width;
        Height = height;
    }

    public uint Id { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The samples that may be taken where it is seen at a flat angle, while mipmaps are blended.</summary>
    public int Anisotropy { get; init; } = 1;

    public void Bind(int unit)
    {
        Gl.ActiveTexture(Gl.Texture0 + unit);
        Gl.BindTexture(Gl.Texture2D, Id);
    }

    /// <summary>Allocates the texture and uploads the pixels, if there are any, with the upper row first.</summary>
    public void Store(int storage, int format, int type, ReadOnlySpan<byte> pixels = default)
    {
        Bind(0);
        Gl.PixelStorei(Gl.UnpackAlignment, 1);
        fixed (byte* start = pixels)
            Gl.TexImage2D(Gl.Texture2D, 0, storage, Width, Height, 0, format, type, start);
    }

    /// <summary>Sets filtering, mipmapping and wrapping.</summary>
    public void SetLook(bool isSmooth, bool hasMipmaps = false, bool repeats = false)
    {
        Bind(0);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMagFilter, isSmooth ? Gl.Linear : Gl.Nearest);
        SetMinFilter(
            hasMipmaps ? Gl.LinearMipmapLinear
            : isSmooth ? Gl.Linear
            : Gl.Nearest
        );
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapS, repeats ? Gl.Repeat : Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureWrapT, repeats ? Gl.Repeat : Gl.ClampToEdge);
        if (hasMipmaps)
            Gl.GenerateMipmap(Gl.Texture2D);
    }

    /// <summary>Chooses between blending two mipmap levels and reading only the nearest. The texture must be bound to the active unit.</summary>
    public void BlendMipmaps(bool blends)
    {
        if (_minFilter is Gl.LinearMipmapLinear or Gl.LinearMipmapNearest)
            SetMinFilter(blends ? Gl.LinearMipmapLinear : Gl.LinearMipmapNearest);
    }

    void SetMinFilter(int filter)
    {
        if (filter == _minFilter)
            return;
        _minFilter = filter;
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureMinFilter, filter);
        if (Anisotropy > 1)
            Gl.TexParameteri(Gl.Texture2D, Gl.TextureMaxAnisotropy, filter == Gl.LinearMipmapLinear ? Anisotropy : 1);
    }

    /// <summary>Frees its GPU memory.</summary>
    public void Delete()
    {
        var id = Id;
        Gl.DeleteTextures(1, &id);
    }
}
