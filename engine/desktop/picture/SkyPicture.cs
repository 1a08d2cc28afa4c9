namespace Engine.Desktop;

/// <summary>A cached rendering of the sky and clouds, redrawn only when sky or sun change.</summary>
sealed unsafe class SkyPicture
{
    const int Pixels = 2048;

    readonly GpuTexture _texture = new(Pixels, Pixels);
    readonly GpuFrame _frame = new();
    readonly VertexArray _nothing = new();
    SceneBlock _painted;

    public SkyPicture()
    {
        _texture.Store(Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte);
        _texture.SetLook(isSmooth: true);
        _frame.Attach(Gl.ColorAttachment0, _texture);
    }

    /// <summary>True if it shows the sky of a scene.</summary>
    public bool IsOf(in SceneBlock scene) => scene.HasSkyOf(_painted);

    /// <summary>Renders the sky of a scene whose uniform block is bound.</summary>
    public void Paint(Shaders shaders, in SceneBlock scene)
    {
        _painted = scene;
        _frame.Bind();
        Gl.Viewport(0, 0, Pixels, Pixels);
        Draw(shaders.Get("SkyPicture", Features.None));
    }

    /// <summary>Draws the sky wherever the view has drawn nothing yet.</summary>
    public void Show(Shaders shaders)
    {
        _texture.Bind(Shaders.MainTexture);
        Draw(shaders.Get("Sky", Features.None));
    }

    void Draw(SceneShader shader)
    {
        shader.Program.Use();
        Gl.Disable(Gl.Blend);
        Gl.Disable(Gl.CullFaces);
        Gl.DepthMask(0);
        _nothing.Bind();
        Gl.DrawArrays(Gl.Triangles, 0, 3);
    }
}
