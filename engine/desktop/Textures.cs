using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Manages the GPU copies of textures. Each is uploaded at its first use and freed when the texture is no longer referenced.
/// </summary>
sealed class Textures
{
    readonly ConditionalWeakTable<Texture, Copy> _copies = [];
    readonly List<(WeakReference<RenderTexture> Texture, Copy Copy)> _targets = [];
    readonly ConcurrentQueue<Copy> _unused = [];
    readonly GpuTexture _black = Plain(0);

    /// <summary>Keeps the ground sharp in the distance. A software renderer would take up to ninety times as long.</summary>
    readonly int _anisotropy = Gl.IsSoftware ? 1 : Math.Min(Gl.MaxAnisotropy, 8);

    sealed class Copy(Textures owner, GpuTexture texture)
    {
        public GpuTexture Texture { get; } = texture;

        public GpuFrame? Frame { get; set; }

        ~Copy() => owner._unused.Enqueue(this);
    }

    /// <summary>A single white pixel, for what has no texture.</summary>
    public GpuTexture White { get; } = Plain(255);

    /// <summary>Returns a texture's GPU copy, valid for the current frame.</summary>
    public GpuTexture Get(Texture? texture) =>
        texture switch
        {
            null => White,
            RenderTexture { IsReleased: true } => _black,
            _ => Find(texture).Texture,
        };

    /// <summary>Returns the framebuffer of a render texture that has not been released.</summary>
    public GpuFrame GetFrame(RenderTexture texture)
    {
        var copy = Find(texture);
        if (copy.Frame is null)
        {
            copy.Frame = new GpuFrame();
            copy.Frame.Attach(Gl.ColorAttachment0, copy.Texture);
        }
        return copy.Frame;
    }

    Copy Find(Texture texture)
    {
        if (_copies.TryGetValue(texture, out var copy))
            return copy;
        var scale = (texture as RenderTexture)?.Oversampling ?? 1;
        var made = new GpuTexture(texture.Width * scale, texture.Height * scale) { Anisotropy = _anisotropy };
        copy = new Copy(this, made);
        _copies.Add(texture, copy);
        if (texture is RenderTexture target)
        {
            var black = new uint[target.Width * target.Height * scale * scale];
            Array.Fill(black, 0xFF000000);
            made.Store(Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, System.Runtime.InteropServices.MemoryMarshal.AsBytes(black.AsSpan()));
            made.SetLook(isSmooth: true);
            _targets.Add((new WeakReference<RenderTexture>(target), copy));
        }
        else
        {
            made.Store(Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, FillClear(texture.Pixels.Span));
            made.SetLook(texture.IsSmooth, hasMipmaps: texture.IsSmooth, texture.Repeats);
        }
        return copy;
    }

    /// <summary>Fills fully transparent pixels with the mean colour of the others, so that filtering does not produce dark edges.</summary>
    static ReadOnlySpan<byte> FillClear(ReadOnlySpan<byte> pixels)
    {
        var red = 0L;
        var green = 0L;
        var blue = 0L;
        var seen = 0L;
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var alpha = pixels[i + 3];
            red += pixels[i] * alpha;
            green += pixels[i + 1] * alpha;
            blue += pixels[i + 2] * alpha;
            seen += alpha;
        }
        if (seen == 0 || seen == pixels.Length / 4 * 255L)
            return pixels;
        var filled = pixels.ToArray();
        for (var i = 0; i < filled.Length; i += 4)
            if (filled[i + 3] == 0)
            {
                filled[i] = (byte)(red / seen);
                filled[i + 1] = (byte)(green / seen);
                filled[i + 2] = (byte)(blue / seen);
            }
        return filled;
    }

    static GpuTexture Plain(byte brightness)
    {
        var made = new GpuTexture(1, 1);
        made.Store(Gl.Rgba8, Gl.Rgba, Gl.UnsignedByte, [brightness, brightness, brightness, 255]);
        made.SetLook(isSmooth: false);
        return made;
    }

    /// <summary>Frees the textures that were collected or released. Call it once per frame.</summary>
    public void FreeCollected()
    {
        for (var i = _targets.Count - 1; i >= 0; i--)
        {
            var (texture, copy) = _targets[i];
            if (texture.TryGetTarget(out var target) && !target.IsReleased)
                continue;
            _targets.RemoveAt(i);
            if (target is null)
                continue;
            _copies.Remove(target);
            GC.SuppressFinalize(copy);
            Delete(copy);
        }
        while (_unused.TryDequeue(out var copy))
            Delete(copy);
    }

    static void Delete(Copy copy)
    {
        copy.Texture.Delete();
        copy.Frame?.Delete();
    }
}
