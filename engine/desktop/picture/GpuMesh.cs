/*
 * Uploads a mesh as one interleaved vertex buffer and one index buffer, and draws ranges of it in
 * instances. The constructor packs the corners and records their layout in a vertex array, so
 * drawing needs only Bind and then Draw. AddOutward can later attach another vertex buffer to the
 * same array. Meshes creates the copies; one that is garbage collected puts itself into the shared
 * queue, and Meshes.FreeCollected then calls its Delete.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A mesh in the graphics card's memory.</summary>
sealed unsafe class GpuMesh
{
    readonly ConcurrentQueue<GpuMesh> _unused;
    readonly GpuBuffer _corners = new(Gl.ArrayBuffer);
    readonly GpuBuffer _indices = new(Gl.ElementArrayBuffer);
    readonly VertexArray _array = new();
    readonly int _indexSize;
    GpuBuffer? _outward;

    /// <summary>
    /// The GPU reads these 36 bytes as they lie, with fields at 0, 12, 16, 20, 28 and 32. The
    /// constructor repeats the offsets, so change both together.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Corner
    {
        public Vector3 Position;
        public uint Normal;
        public uint Color;
        public Vector2 Uv;
        public uint Joints;
        public uint Weights;
    }

    public GpuMesh(Mesh mesh, ConcurrentQueue<GpuMesh> unused)
    {
        _unused = unused;
        // Must come first: the bound array records the attribute pointers and the index buffer set
        // after it.
        _array.Bind();
        _corners.Store<Corner>(Pack(mesh));
        var stride = sizeof(Corner);
        VertexArray.Read(Input.Position, 3, Gl.Float, stride, 0);
        VertexArray.Read(Input.Normal, 4, Gl.Byte, stride, 12, isFraction: true);
        VertexArray.Read(Input.Color, 4, Gl.UnsignedByte, stride, 16, isFraction: true);
        VertexArray.Read(Input.Uv, 2, Gl.Float, stride, 20);
        if (!mesh.Bones.IsEmpty)
        {
            VertexArray.Read(Input.Joints, 4, Gl.UnsignedByte, stride, 28);
            VertexArray.Read(Input.Weights, 4, Gl.UnsignedByte, stride, 32, isFraction: true);
        }

        var triangles = mesh.Triangles.Span;
        // The highest index is one below the vertex count, so 65,535 vertices still fit 16-bit
        // indices.
        if (mesh.Positions.Length <= ushort.MaxValue)
        {
            var narrow = new ushort[triangles.Length];
            for (var i = 0; i < triangles.Length; i++)
                narrow[i] = (ushort)triangles[i];
            _indices.Store<ushort>(narrow);
            _indexSize = 2;
        }
        else
        {
            _indices.Store(triangles);
            _indexSize = 4;
        }
    }

    /// <summary>
    /// The finalizer thread has no current OpenGL context, so nothing can be freed here. Queueing
    /// keeps the object alive until it is deleted.
    /// </summary>
    ~GpuMesh() => _unused.Enqueue(this);

    public void Bind() => _array.Bind();

    /// <summary>Draws instances of a submesh. The mesh must be bound.</summary>
    public void Draw(int firstIndex, int indexCount, int copies) =>
        Gl.DrawElementsInstanced(
            Gl.Triangles,
            indexCount,
            _indexSize == 2 ? Gl.UnsignedShort : Gl.UnsignedInt,
            firstIndex * _indexSize,
            copies
        );

    /// <summary>
    /// Adds smoothed normals for vertices at the same position, so that outlines have no gaps at hard edges. The mesh must be bound.
    /// </summary>
    public void AddOutward(Mesh mesh)
    {
        if (_outward is not null || mesh.Normals.IsEmpty)
            return;
        // Vertices split at a hard edge share a position and so a sum: normals (1, 0, 0) and (0,
        // 1, 0) both become about (0.71, 0.71, 0), stored as 90, 90, 0.
        var sums = new Dictionary<Vector3, Vector3>();
        for (var i = 0; i < mesh.Positions.Length; i++)
            sums[mesh.Positions.Span[i]] = sums.GetValueOrDefault(mesh.Positions.Span[i]) + mesh.Normals.Span[i];
        var outward = new uint[mesh.Positions.Length];
        for (var i = 0; i < outward.Length; i++)
            outward[i] = ToBytes(new Vector4(Vectors.Normalize(sums[mesh.Positions.Span[i]]), 0), 127);
        _outward = new GpuBuffer(Gl.ArrayBuffer);
        _outward.Store<uint>(outward);
        VertexArray.Read(Input.Outward, 4, Gl.Byte, 4, 0, isFraction: true);
    }

    public void Delete()
    {
        _outward?.Delete();
        _array.Delete();
        _corners.Delete();
        _indices.Delete();
    }

    static Corner[] Pack(Mesh mesh)
    {
        var corners = new Corner[mesh.Positions.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            // Without skin data, joint 0 gets the whole weight, 255 in the first byte.
            var (joints, weights) = mesh.Joints.IsEmpty || mesh.Weights.IsEmpty ? (0u, 255u) : PackSkin(mesh, i);
            corners[i] = new Corner
            {
                Position = mesh.Positions.Span[i],
                Normal = ToBytes(mesh.Normals.IsEmpty ? Vector4.UnitY : new Vector4(mesh.Normals.Span[i], 0), 127),
                Color = ToBytes(mesh.Colors.IsEmpty ? Vector4.One : (Vector4)mesh.Colors.Span[i], 255),
                Uv = mesh.Uvs.IsEmpty ? default : mesh.Uvs.Span[i],
                Joints = joints,
                Weights = weights,
            };
        }
        return corners;
    }

    /// <summary>The joints and weights of a vertex, the heaviest first, because the simple shaders read only two.</summary>
    static (uint Joints, uint Weights) PackSkin(Mesh mesh, int vertex)
    {
        Span<byte> joints = stackalloc byte[4];
        Span<float> weights = stackalloc float[4];
        mesh.Joints.Span.Slice(vertex * 4, 4).CopyTo(joints);
        mesh.Weights.Span[vertex].CopyTo(weights);
        // Sorts ascending and moves the joints along; reversing both spans then keeps the pairs.
        // ToShares relies on this order too.
        weights.Sort(joints);
        weights.Reverse();
        joints.Reverse();
        return (MemoryMarshal.Read<uint>(joints), ToShares(new Vector4(weights)));
    }

    /// <summary>Packs four numbers into bytes. The number 1 becomes 127 for signed bytes or 255 for unsigned ones.</summary>
    static uint ToBytes(Vector4 values, float one)
    {
        // Clamping keeps each value within its byte. Negative ones become two's complement: −1
        // gives −127, the byte 0x81. The first component takes the lowest byte.
        values = Vector4.Clamp(values, new Vector4(one == 127 ? -1 : 0), Vector4.One) * one;
        var bytes = 0u;
        for (var i = 0; i < 4; i++)
            bytes |= (uint)(byte)(int)MathF.Round(values[i]) << 8 * i;
        return bytes;
    }

    /// <summary>Quantises skin weights to bytes that sum to 255; otherwise the vertex would shrink towards the origin.</summary>
    static uint ToShares(Vector4 weights)
    {
        // Truncated shares never exceed 255 in total, and the first byte takes the rest: 0.5,
        // 0.25, 0.25, 0 give 127, 63, 63, 0 with 2 left, so the first becomes 129.
        weights /= Vector4.Dot(weights, Vector4.One);
        var left = 255;
        var bytes = 0u;
        for (var i = 0; i < 4; i++)
        {
            var share = (int)(weights[i] * 255);
            left -= share;
            bytes |= (uint)share << 8 * i;
        }
        // The first is the heaviest.
        return bytes + (uint)left;
    }
}
