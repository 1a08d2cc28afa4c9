namespace Engine.Desktop;

/// <summary>The multisampled framebuffer that views are drawn into before being resolved. All views share its lower left corner.</summary>
sealed unsafe class SampledFrame
{
    readonly int _samples;
    GpuFrame? _frame;

    /// <summary>
    /// Has one sample a pixel. The frame is resolved into it before it is copied to the window: a player's driver may give every window
    /// several samples, and OpenGL refuses to copy from one number of samples to another.
    /// </summary>
    GpuFrame? _plain;
    int _width;
    int _height;

    public SampledFrame(int samples)
    {
        int max;
        Gl.GetIntegerv(Gl.MaxSamples, &max);
        _samples = Math.Min(samples, max);
    }

    /// <summary>Makes the framebuffer the render target, in a size that may be smaller than its own.</summary>
    public void Begin(int width, int height)
    {
        if (_frame is null || width > _width || height > _height)
        {
            Delete();
            _width = Math.Max(width, _width);
            _height = Math.Max(height, _height);
            _frame = new GpuFrame();
            _frame.Attach(Gl.ColorAttachment0, Gl.Rgba8, _width, _height, _samples);
            _frame.Attach(Gl.DepthAttachment, Gl.DepthComponent24, _width, _height, _samples);
            if (_samples > 0)
                (_plain = new GpuFrame()).Attach(Gl.ColorAttachment0, Gl.Rgba8, _width, _height, 0);
        }
        _frame.Bind();
        Gl.Viewport(0, 0, width, height);
        Gl.Scissor(0, 0, width, height);
        Gl.Enable(Gl.ScissorTest);
    }

    /// <summary>Resolves the drawn area into another framebuffer; 0 is the window.</summary>
    public void CopyTo(uint frame, int width, int height)
    {
        Gl.Disable(Gl.ScissorTest);
        var source = _frame!;
        if (frame == 0 && _plain is not null)
        {
            Copy(source.Id, _plain.Id, width, height);
            source = _plain;
        }
        Copy(source.Id, frame, width, height);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
    }

    /// <summary>Frees its GPU memory.</summary>
    public void Delete()
    {
        _frame?.Delete();
        _plain?.Delete();
    }

    static void Copy(uint from, uint to, int width, int height)
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, from);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, to);
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, Gl.ColorBufferBit, Gl.Nearest);
    }
}
