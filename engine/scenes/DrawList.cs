using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// All that one view shows, sorted and packed for a graphics card. Keep one for each view and fill it anew for each picture:
/// once it has grown it allocates nothing.
/// </summary>
public sealed class DrawList
{
    readonly Material _surface = new(Engine.Material.Lit, "plain surface");
    readonly Material _picture = new(Engine.Material.Unlit, "plain picture") { Blend = Blend.Clear, IsTwoSided = true };
    readonly List<Piece> _pieces = [];
    readonly List<ulong> _order = [];
    readonly List<Matrix4x4> _unsortedPlaces = [];
    readonly List<int> _unsortedTriangles = [];
    readonly List<BandPoint> _band = [];
    readonly List<DrawBatch> _batches = [];
    readonly List<float> _batchReaches = [];
    readonly List<Matrix4x4> _places = [];
    readonly List<Matrix4x4> _bones = [];
    readonly List<Vertex> _vertices = [];
    readonly List<int> _triangles = [];
    int _solidCount;
    int _firstLoose;
    float _reach;
    float _farDepth;
    Vector3 _eye;
    Vector3 _forward;
    bool _shadowsOnly;

    /// <summary>One thing to draw, before equal ones are drawn together.</summary>
    readonly record struct Piece(Mesh? Mesh, int FirstIndex, int IndexCount, Material Material, Texture? Texture, int Place, int Bone)
    {
        /// <summary>The distance from the eye to the farthest corner of its bounds.</summary>
        public float Reach { get; init; }
    }

    readonly record struct BandPoint(Vector3 Place, float Width, Color Color, float Along);

    /// <summary>The opaque batches, with equal items instanced together. A camera's are sorted front to back.</summary>
    public ReadOnlySpan<DrawBatch> Solid => CollectionsMarshal.AsSpan(_batches)[.._solidCount];

    /// <summary>The transparent batches, sorted back to front.</summary>
    public ReadOnlySpan<DrawBatch> Clear => CollectionsMarshal.AsSpan(_batches)[_solidCount..];

    /// <summary>From mesh to world for each copy that a batch draws.</summary>
    public ReadOnlySpan<Matrix4x4> Places => CollectionsMarshal.AsSpan(_places);

    /// <summary>From the resting mesh to the world for each bone of each skinned mesh.</summary>
    public ReadOnlySpan<Matrix4x4> Bones => CollectionsMarshal.AsSpan(_bones);

    /// <summary>The world-space vertices of everything without a mesh: sprites, lines, trails and particles.</summary>
    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Three places in <see cref="Vertices"/> a triangle.</summary>
    public ReadOnlySpan<int> Triangles => CollectionsMarshal.AsSpan(_triangles);

    /// <summary>Fills the list with what a view sees of a world now; for a shadow map, with what casts shadows only.</summary>
    public void Fill(World world, in View view, bool shadowsOnly = false)
    {
        _pieces.Clear();
        _order.Clear();
        _unsortedPlaces.Clear();
        _unsortedTriangles.Clear();
        _batches.Clear();
        _batchReaches.Clear();
        _places.Clear();
        _bones.Clear();
        _vertices.Clear();
        _triangles.Clear();
        _eye = view.Position;
        _forward = Vector3.Transform(Vector3.UnitZ, view.Rotation);
        _shadowsOnly = shadowsOnly;

        Span<Plane> planes = stackalloc Plane[6];
        view.GetPlanes(planes);
        foreach (var renderer in world.Visuals.Renderers)
        {
            if ((view.Layers & 1 << renderer.Object.Layer) == 0 || shadowsOnly && !renderer.CastsShadow)
                continue;
            var bounds = renderer.Bounds;
            if (!IsInside(bounds, planes))
                continue;
            _reach = (Vector3.Abs(bounds.Center - _eye) + bounds.Extents).Length();
            _farDepth = DepthOf(bounds.Center) + Vector3.Dot(bounds.Extents, Vector3.Abs(_forward));
            if (shadowsOnly || Vector3.Distance(_eye, Vector3.Clamp(_eye, bounds.Min, bounds.Max)) <= renderer.DrawDistance)
                renderer.Draw(this, view);
        }

        CollectionsMarshal.AsSpan(_order).Sort(CollectionsMarshal.AsSpan(_pieces));
        Pack();
    }

    internal static bool IsInside(in Bounds bounds, ReadOnlySpan<Plane> planes)
    {
        var center = bounds.Center;
        var half = bounds.Extents;
        foreach (ref readonly var plane in planes)
            // The negated test makes the NaN of an empty box count as outside.
            if (!(Plane.DotCoordinate(plane, center) + Vector3.Dot(Vector3.Abs(plane.Normal), half) >= 0))
                return false;
        return true;
    }

    /// <summary>Adds all parts of a mesh. A skinned one has the first of its bones in place of a matrix.</summary>
    internal void Add(Mesh mesh, IReadOnlyList<Material> materials, in Matrix4x4 place, int firstBone = -1)
    {
        var placeIndex = _unsortedPlaces.Count;
        _unsortedPlaces.Add(place);
        var parts = mesh.Parts.Span;
        for (var i = 0; i < parts.Length; i++)
        {
            var material = materials.Count == 0 ? _surface : materials[Math.Min(i, materials.Count - 1)];
            // Going by the far corners puts the stains on a wide floor behind the smoke that stands on it.
            Add(new Piece(mesh, parts[i].FirstIndex, parts[i].IndexCount, material, null, placeIndex, firstBone), _farDepth);
        }
    }

    /// <summary>Room for the matrices of some bones, to be filled before the next call.</summary>
    internal Span<Matrix4x4> AddBones(int count, out int first)
    {
        // Uniform blocks must start at a multiple of 256 bytes, which 16 matrices satisfy in any packing.
        first = (_bones.Count + 15) & ~15;
        CollectionsMarshal.SetCount(_bones, first + count);
        return CollectionsMarshal.AsSpan(_bones)[first..];
    }

    /// <summary>What is added from here to <see cref="EndLoose"/> has no mesh and is drawn as one thing.</summary>
    internal void BeginLoose() => _firstLoose = _unsortedTriangles.Count;

    internal void EndLoose(Material? material, Texture? texture, Vector3 center) =>
        Add(new Piece(null, _firstLoose, _unsortedTriangles.Count - _firstLoose, material ?? _picture, texture, -1, -1), DepthOf(center));

    /// <summary>Four corners, clockwise.</summary>
    internal void AddQuad(in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        var first = _vertices.Count;
        _vertices.Add(a);
        _vertices.Add(b);
        _vertices.Add(c);
        _vertices.Add(d);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    void AddTriangle(int a, int b, int c)
    {
        _unsortedTriangles.Add(a);
        _unsortedTriangles.Add(b);
        _unsortedTriangles.Add(c);
    }

    internal void AddToBand(Vector3 place, float width, Color color, float along) => _band.Add(new BandPoint(place, width, color, along));

    /// <summary>Builds a camera-facing ribbon through the points added since the last one.</summary>
    internal void EndBand()
    {
        for (var i = 0; i < _band.Count; i++)
        {
            var point = _band[i];
            var way = _band[Math.Min(i + 1, _band.Count - 1)].Place - _band[Math.Max(i - 1, 0)].Place;
            var side = Vectors.Normalize(Vector3.Cross(way, point.Place - _eye)) * (point.Width / 2);
            var first = _vertices.Count;
            _vertices.Add(new Vertex(point.Place - side, point.Color, new Vector2(point.Along, 0)));
            _vertices.Add(new Vertex(point.Place + side, point.Color, new Vector2(point.Along, 1)));
            if (i == 0)
                continue;
            AddTriangle(first - 2, first, first + 1);
            AddTriangle(first - 2, first + 1, first - 1);
        }
        _band.Clear();
    }

    float DepthOf(Vector3 place) => Vector3.Dot(place - _eye, _forward);

    void Add(in Piece piece, float depth)
    {
        if (piece.IndexCount == 0)
            return;
        ulong key;
        if (piece.Material.Blend == Blend.Solid)
        {
            var material = (ulong)(uint)RuntimeHelpers.GetHashCode(piece.Material) & 0x7FF_FFFF;
            var mesh = (ulong)(uint)(piece.Mesh is null ? 0 : RuntimeHelpers.GetHashCode(piece.Mesh)) & 0xF_FFFF;
            key = material << 36 | mesh << 16 | (ulong)piece.FirstIndex & 0xFFFF;
        }
        else
        {
            if (_shadowsOnly)
                return;
            // The bits of positive floats sort like the floats. Equal depths keep the order in which they came.
            key = 1UL << 63 | (ulong)(int.MaxValue - BitConverter.SingleToInt32Bits(MathF.Max(depth, 0))) << 32 | (uint)_pieces.Count;
        }
        _order.Add(key);
        _pieces.Add(piece with { Reach = _reach });
    }

    void Pack()
    {
        _solidCount = -1;
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(_pieces))
        {
            if (_solidCount < 0 && piece.Material.Blend != Blend.Solid)
                _solidCount = _batches.Count;
            var joins = _batches.Count > 0 && _batches.Count != _solidCount && Joins(_batches[^1], piece);
            if (joins)
                _batchReaches[^1] = MathF.Min(_batchReaches[^1], piece.Reach);
            else
            {
                _batchReaches.Add(piece.Reach);
                _batches.Add(
                    new DrawBatch
                    {
                        Mesh = piece.Mesh,
                        FirstIndex = piece.Mesh is null ? _triangles.Count : piece.FirstIndex,
                        IndexCount = piece.Mesh is null ? 0 : piece.IndexCount,
                        Material = piece.Material,
                        Texture = piece.Texture,
                        FirstPlace = _places.Count,
                        FirstBone = piece.Bone,
                    }
                );
            }
            ref var batch = ref CollectionsMarshal.AsSpan(_batches)[^1];
            if (piece.Mesh is null)
            {
                batch = batch with { IndexCount = batch.IndexCount + piece.IndexCount };
                _triangles.AddRange(CollectionsMarshal.AsSpan(_unsortedTriangles).Slice(piece.FirstIndex, piece.IndexCount));
            }
            else
            {
                batch = batch with { PlaceCount = batch.PlaceCount + 1 };
                _places.Add(_unsortedPlaces[piece.Place]);
            }
        }
        if (_solidCount < 0)
            _solidCount = _batches.Count;
        // Pixels behind what is drawn already need no shading. Going by the far corners puts a wide floor after what stands on it.
        if (!_shadowsOnly)
            CollectionsMarshal.AsSpan(_batchReaches)[.._solidCount].Sort(CollectionsMarshal.AsSpan(_batches)[.._solidCount]);
    }

    static bool Joins(in DrawBatch batch, in Piece piece) =>
        batch.Material == piece.Material
        && batch.Mesh == piece.Mesh
        && batch.Texture == piece.Texture
        && (piece.Mesh is null || batch.FirstIndex == piece.FirstIndex && piece.Bone < 0 && batch.FirstBone < 0);
}

/// <summary>A world-space vertex.</summary>
public readonly record struct Vertex(Vector3 Position, Color Color, Vector2 Uv);
