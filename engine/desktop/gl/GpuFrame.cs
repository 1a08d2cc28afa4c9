namespace Engine.Desktop;

/// <summary>What can be drawn into in place of the window.</summary>
sealed unsafe class GpuFrame
{
    readonly List<uint> _buffers = [];

    /// <summary>A frame without anything to draw into yet.</summary>
    public GpuFrame()
    {
        uint id;
        Gl.GenFramebuffers(1, &id);
        Id = id;
    }

    public uint Id { get; }

    /// <summary>All that is drawn from here on goes into it.</summary>
    public void Bind() => Gl.BindFramebuffer(Gl.Framebuffer, Id);

    /// <summary>Draws into a texture.</summary>
    public void Attach(int place, GpuTexture texture)
    {
        Bind();
        Gl.FramebufferTexture2D(Gl.Framebuffer, place, Gl.Texture2D, texture.Id, 0);
    }

    /// <summary>Draws into memory of its own that can only be copied from, with some samples a pixel.</summary>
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

    /// <summary>Gives its memory back. Textures stay.</summary>
    public void Delete()
    {
        foreach (var buffer in _buffers)
            Gl.DeleteRenderbuffers(1, &buffer);
        var id = Id;
        Gl.DeleteFramebuffers(1, &id);
    }
}
