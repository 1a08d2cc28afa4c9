/*
 * Draw takes the world's CanvasPicture, has Upload bring the glyph sheet and quad buffer up to
 * date, then draws the batches in order, each quad as one instance of a four-vertex strip. Upload
 * remembers the last picture and version, so unchanged quads are not sent again. Read must run
 * before each draw call, which has no parameter for a first instance.
 */
using System.Numerics;

namespace Engine.Desktop;

/// <summary>Draws a world's canvases over what is already in the window, with one call for each run of equal texture and material.</summary>
sealed unsafe class CanvasPainter(Textures textures)
{
    const int GlyphUnit = 1;

    readonly CanvasShaders _shaders = new(GlyphUnit);
    readonly GpuBuffer _quads = new(Gl.ArrayBuffer);
    readonly VertexArray _reader = new();
    readonly GpuTexture _glyphs = MakeSheet();
    CanvasPicture? _shown;
    int _version;

    /// <summary>Draws into the bound framebuffer, which has the given size in pixels.</summary>
    public void Draw(World world, Vector2 size)
    {
        var picture = world.CanvasPicture;
        var batches = picture.Batches;
        // Returns before Upload, so glyph changes stay untaken until there is something to draw.
        if (batches.Length == 0)
            return;
        _reader.Bind();
        Upload(picture);

        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFaces);
        Gl.Disable(Gl.ScissorTest);
        Gl.Enable(Gl.Blend);
        for (var edge = 0; edge < 8; edge++)
            Gl.Enable(Gl.ClipDistance0 + edge);
        _glyphs.Bind(GlyphUnit);
        foreach (ref readonly var batch in batches)
        {
            // A batch's own texture goes before its material's; with neither, the shader is chosen
            // without TEXTURED.
            var texture = batch.Texture ?? batch.Material?.MainTexture;
            if (texture is not null)
                textures.Get(texture).Bind(0);
            _shaders.Use(batch.Material, texture, size);
            // The source factor One expects colours already multiplied by alpha. Glow adds them
            // without dimming what lies beneath.
            Gl.BlendFuncSeparate(
                Gl.One,
                batch.Material?.Blend == Blend.Glow ? Gl.One : Gl.OneMinusSourceAlpha,
                Gl.One,
                Gl.OneMinusSourceAlpha
            );
            Read(batch.First);
            Gl.DrawArraysInstanced(Gl.TriangleStrip, 0, 4, batch.Count);
        }
        // This state outlives the call, and shaders that write no clip distances would give
        // undefined results with it on.
        for (var edge = 0; edge < 8; edge++)
            Gl.Disable(Gl.ClipDistance0 + edge);
    }

    static GpuTexture MakeSheet()
    {
        var sheet = new GpuTexture(GlyphSheet.Size, GlyphSheet.Size);
        sheet.Store(Gl.R8, Gl.Red, Gl.UnsignedByte);
        sheet.SetLook(isSmooth: true);
        return sheet;
    }

    /// <summary>Uploads the quads that changed since the last frame, or all of them if that frame was another world's.</summary>
    void Upload(CanvasPicture picture)
    {
        var changes = picture.Glyphs.TakeChanges();
        // The sheet still holds the other picture's glyphs, so every row is replaced.
        if (picture != _shown)
            changes = 0..GlyphSheet.Size;
        var (first, count) = changes.GetOffsetAndLength(GlyphSheet.Size);
        if (count > 0)
        {
            _glyphs.Bind(GlyphUnit);
            Gl.PixelStorei(Gl.UnpackAlignment, 1);
            // The range counts rows: 10..13 uploads rows 10 to 12 at full width.
            fixed (byte* start = picture.Glyphs.Pixels[(first * GlyphSheet.Size)..])
                Gl.TexSubImage2D(Gl.Texture2D, 0, 0, first, GlyphSheet.Size, count, Gl.Red, Gl.UnsignedByte, start);
        }
        if (picture != _shown || picture.Version != _version)
            _quads.Stream(picture.Quads);
        _shown = picture;
        _version = picture.Version;
    }

    /// <summary>Makes the shader read the quads from an index on.</summary>
    void Read(int first)
    {
        _quads.Bind();
        // The offset runs on through both loops: within a quad, floats fill bytes 0 to 95, byte
        // values 96 to 115, and the last three floats start at 116. CanvasQuad's layout must
        // match.
        var offset = first * sizeof(CanvasQuad);
        for (var input = 0; input < 6; input++, offset += 16)
            VertexArray.Read(input, 4, Gl.Float, sizeof(CanvasQuad), offset, isPerInstance: true);
        for (var input = 6; input < 11; input++, offset += 4)
            VertexArray.Read(input, 4, Gl.UnsignedByte, sizeof(CanvasQuad), offset, isFraction: true, isPerInstance: true);
        VertexArray.Read(11, 3, Gl.Float, sizeof(CanvasQuad), offset, isPerInstance: true);
    }
}
