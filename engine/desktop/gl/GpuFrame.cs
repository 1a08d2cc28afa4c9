namespace Engine.Desktop;

/// <summary>An off-screen framebuffer.</summary>
sealed unsafe class GpuFrame
{
    readonly List<uint> _buffers = [];

    /// <summary>Creates a framebuffer without attachments.</summary>
    public GpuFrame()
    {
        uint id;
        Gl.GenFramebuffers(1, &id);
        Id = id;
    }

    public uint Id { get; }

    /// <summary>Makes it the render target.</summary>
    public void Bind() => Gl.BindFramebuffer(Gl.Framebuffer, Id);

    /// <summary>Attaches a texture.</summary>
    public void Attach(int place, GpuTexture texture)
    {
        Bind();
        Gl.FramebufferTexture2D(Gl.Framebuffer, place, Gl.Texture2D, texture.Id, 0);
    }

    /// <summary>Attaches a multisampled renderbuffer.</summary>
    public void Attach(int place, int storage, int width, int height, int samples)
    {
        Bind();
        uint buffer;
        Gl.GenRenderbuffers(1, &buffer);
        _buffers.Add(buffer);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, storage, width, height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer);
    }

    /// <summary>Frees the framebuffer, but not its textures.</summary>
    public void Delete()
    {
        foreach (var buffer in _buffers)
            Gl.DeleteRenderbuffers(1, &buffer);
        var id = Id;
        Gl.DeleteFramebuffers(1, &id);
    }
}
