using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>Manages the GPU copies of meshes. Each is uploaded at its first use and freed when the mesh is no longer referenced.</summary>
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

    /// <summary>Frees the meshes that were collected. Call it once per frame.</summary>
    public void FreeCollected()
    {
        while (_unused.TryDequeue(out var copy))
            copy.Delete();
    }
}
