using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// The meshes that the graphics card has a copy of. Each is copied when it is first drawn, and its copy goes when nobody uses the
/// mesh any more.
/// </summary>
sealed class Meshes
{
    readonly ConditionalWeakTable<Mesh, GpuMesh> _copies = [];
    readonly ConcurrentQueue<GpuMesh> _unused = [];

    /// <summary>The card's copy of a mesh.</summary>
    public GpuMesh Get(Mesh mesh)
    {
        if (!_copies.TryGetValue(mesh, out var copy))
            _copies.Add(mesh, copy = new GpuMesh(mesh, _unused));
        return copy;
    }

    /// <summary>Gives back the memory of meshes that are gone. Once a picture.</summary>
    public void Tidy()
    {
        while (_unused.TryDequeue(out var copy))
            copy.Delete();
    }
}
