using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>A GPU buffer of vertices, indices or uniforms.</summary>
sealed unsafe class GpuBuffer
{
    readonly int _target;
    int _size;

    public GpuBuffer(int target)
    {
        _target = target;
        uint id;
        Gl.GenBuffers(1, &id);
        Id = id;
    }

    public uint Id { get; }

    public void Bind() => Gl.BindBuffer(_target, Id);

    /// <summary>Uploads static data.</summary>
    public void Store<T>(ReadOnlySpan<T> data)
        where T : unmanaged
    {
        Bind();
        fixed (T* start = data)
            Gl.BufferData(_target, _size = data.Length * Unsafe.SizeOf<T>(), start, Gl.StaticDraw);
    }

    /// <summary>Uploads data for the current frame, while the GPU may still read the previous content.</summary>
    public void Stream<T>(ReadOnlySpan<T> data)
        where T : unmanaged
    {
        Bind();
        var size = data.Length * Unsafe.SizeOf<T>();
        if (size > _size)
            _size = size + size / 2;
        Gl.BufferData(_target, _size, null, Gl.StreamDraw);
        fixed (T* start = data)
            Gl.BufferSubData(_target, 0, size, start);
    }

    /// <summary>Frees its GPU memory.</summary>
    public void Delete()
    {
        var id = Id;
        Gl.DeleteBuffers(1, &id);
    }
}
