/*
 * Keeps one vertex array whose vertex and index buffers Upload refills from a draw list; Draw then
 * renders ranges of them as a single instance. Upload must precede the draws that use its data.
 */
using System.Numerics;

namespace Engine.Desktop;

/// <summary>Draws geometry that is rebuilt every frame: sprites, lines, trails and particles.</summary>
sealed unsafe class LooseShapes
{
    readonly GpuBuffer _corners = new(Gl.ArrayBuffer);
    readonly GpuBuffer _indices = new(Gl.ElementArrayBuffer);
    readonly GpuBuffer _place = new(Gl.ArrayBuffer);
    readonly VertexArray _array = new();

    public LooseShapes()
    {
        _array.Bind();
        _indices.Bind();
        _corners.Bind();
        VertexArray.Read(Input.Position, 3, Gl.Float, sizeof(Vertex), 0);
        VertexArray.Read(Input.Color, 4, Gl.Float, sizeof(Vertex), 12);
        VertexArray.Read(Input.Uv, 2, Gl.Float, sizeof(Vertex), 28);
        // The vertices are already in world space.
        _place.Store([Matrix4x4.Identity]);
        WorldPainter.ReadPlaces(_place, 0);
    }

    public void Upload(DrawList list)
    {
        if (list.Triangles.Length == 0)
            return;
        // Binding an index buffer changes the bound vertex array, so this one must be bound before
        // streaming.
        _array.Bind();
        _corners.Stream(list.Vertices);
        _indices.Stream(list.Triangles);
    }

    public void Draw(int firstIndex, int indexCount)
    {
        _array.Bind();
        // The offset counts bytes, 4 per index: index 6 starts at 24.
        Gl.DrawElementsInstanced(Gl.Triangles, indexCount, Gl.UnsignedInt, firstIndex * 4, 1);
    }
}
