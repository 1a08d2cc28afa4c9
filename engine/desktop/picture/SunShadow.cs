using System.Numerics;

namespace Engine.Desktop;

/// <summary>The sun's shadow map. It follows the camera in whole texels, so that shadow edges do not shimmer.</summary>
sealed unsafe class SunShadow
{
    const float Depth = 200;

    readonly GpuTexture _map;
    readonly GpuFrame _frame = new();

    public SunShadow(PictureQuality quality)
    {
        Pixels = quality >= PictureQuality.CoarseShadows ? 1024 : 2048;
        // With one sample per pixel the texels show, so they are made smaller.
        Width = quality == PictureQuality.Simple ? 48 : 64;
        _map = new GpuTexture(Pixels, Pixels);
        _map.Store(Gl.DepthComponent16, Gl.DepthComponent, Gl.UnsignedShort);
        _map.SetLook(isSmooth: true);
        Gl.TexParameteri(Gl.Texture2D, Gl.TextureCompareMode, Gl.CompareRefToTexture);
        _frame.Attach(Gl.DepthAttachment, _map);
        Gl.DrawBuffer(Gl.Zero);
        Gl.ReadBuffer(Gl.Zero);
    }

    /// <summary>Pixels from side to side.</summary>
    public int Pixels { get; }

    /// <summary>Metres from side to side.</summary>
    float Width { get; }

    /// <summary>Metres that one pixel covers.</summary>
    public float PixelWidth => Width / Pixels;

    /// <summary>The sun's view of some layers around what a camera sees.</summary>
    public View GetView(Light sun, in View camera, int layers)
    {
        var rotation = sun.Transform.Rotation;
        var forward = Vector3.Transform(Vector3.UnitZ, camera.Rotation);
        // Most of the map is for what lies ahead.
        var middle = camera.Position + forward * (Width * 0.4f);
        var inLight = Vector3.Transform(middle, Quaternion.Conjugate(rotation));
        inLight = new Vector3(Snap(inLight.X), Snap(inLight.Y), MathF.Floor(inLight.Z) - Depth / 2);
        return View.Parallel(Vector3.Transform(inLight, rotation), rotation, Width, Width, 0, Depth, layers);
    }

    /// <summary>Metres along the sunlight in the map's coordinates.</summary>
    public static float DepthOf(float metres) => metres / Depth;

    float Snap(float value) => MathF.Floor(value / PixelWidth) * PixelWidth;

    /// <summary>The matrix from world coordinates to those of the map, which run from 0 to 1 on all three axes.</summary>
    public static Matrix4x4 ToMap(in View view) =>
        view.Matrix * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    /// <summary>Makes the map the render target.</summary>
    public void Begin()
    {
        _frame.Bind();
        Gl.Viewport(0, 0, Pixels, Pixels);
        Gl.Disable(Gl.ScissorTest);
        Gl.DepthMask(1);
        Gl.Clear(Gl.DepthBufferBit);
    }

    /// <summary>Makes the map the render target and copies the other one into it, which has the same quality and has just been drawn.</summary>
    public void BeginWith(SunShadow other)
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, other._frame.Id);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, _frame.Id);
        Gl.BlitFramebuffer(0, 0, Pixels, Pixels, 0, 0, Pixels, Pixels, Gl.DepthBufferBit, Gl.Nearest);
        _frame.Bind();
    }

    public void Bind() => _map.Bind(Shaders.ShadowMap);

    /// <summary>Frees its GPU memory.</summary>
    public void Delete()
    {
        _map.Delete();
        _frame.Delete();
    }
}
