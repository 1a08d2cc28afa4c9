/*
 * Turns the bytes of a binary glTF file into a Model. Read makes one ModelFile to hold the state
 * of a single run: it converts the materials first, because AddNode looks them up, then walks the
 * default scene from its roots and converts meshes as nodes refer to them. The dictionaries are
 * keyed by the source objects, so whatever is shared in the file stays shared in the model. Clips
 * are read last, by ClipReader, without that state.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Gltf = SharpGLTF.Schema2;

namespace Engine;

/// <summary>
/// Reads binary glTF. Such files are right-handed: on the way in everything is mirrored in X, once and alike for places,
/// rotations, triangles, bones and clips.
/// </summary>
sealed class ModelFile
{
    /// <summary>
    /// Its own inverse, so a matrix between two of these does the same work in mirrored space.
    /// </summary>
    static readonly Matrix4x4 _mirror = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>
    /// In depth-first order, parents before children. An index into this list is what Parent and
    /// BonesBelow hold.
    /// </summary>
    readonly List<ModelNode> _nodes = [];
    readonly Dictionary<Gltf.Node, int> _places = [];
    readonly Dictionary<Gltf.Material, Material> _materials = [];
    readonly Dictionary<Gltf.Image, Texture> _textures = [];
    /// <summary>
    /// The skin belongs to the key because a Mesh carries its bones: one shape under two skins
    /// becomes two meshes.
    /// </summary>
    readonly Dictionary<(Gltf.Mesh, Gltf.Skin?), Mesh> _meshes = [];

    public static Model Read(string path, byte[] bytes)
    {
        var source = Gltf.ModelRoot.ParseGLB(bytes, new Gltf.ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.TryFix });
        var file = new ModelFile();
        // Converts unused materials too, whereas a mesh is converted only if a node of the default
        // scene has it.
        foreach (var material in source.LogicalMaterials)
            file._materials.Add(material, file.ReadMaterial(material));
        foreach (var root in source.DefaultScene.VisualChildren)
            file.AddNode(root, -1);
        return new Model(
            path,
            [.. file._nodes],
            [.. file._meshes.Values],
            [.. file._materials.Values],
            [.. source.LogicalAnimations.Select(ClipReader.Read)]
        );
    }

    public static Vector3 Mirror(Vector3 vector) => vector with { X = -vector.X };

    /// <summary>
    /// Mirroring in X keeps the X part and flips the other two axes. A quarter turn about Y takes Z
    /// to X; with Y negated it takes Z to -X, the mirrored result.
    /// </summary>
    public static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    void AddNode(Gltf.Node node, int parent)
    {
        var mesh = node.Mesh is null ? null : ReadMesh(node.Mesh, node.Skin);
        var local = node.LocalTransform.GetDecomposed();
        // The index this node is about to get. It must be noted before the descent, since children
        // store it as their parent and FindAboveBones looks ancestors up.
        var place = _nodes.Count;
        _places.Add(node, place);
        // Scale needs no mirroring, as it acts along the axes in both directions alike. Materials
        // follow the order of the primitives, and so of the mesh's parts; a primitive without one
        // gets a plain lit material that is not in the model's list.
        _nodes.Add(
            new ModelNode
            {
                Name = node.Name ?? "",
                Parent = parent,
                Notes = new NodeExtras(node.Name ?? "", node.Extras as JsonObject ?? [], mesh),
                Position = Mirror(local.Translation),
                Rotation = Mirror(local.Rotation),
                Scale = local.Scale,
                Mesh = mesh,
                Materials = node.Mesh is null
                    ? []
                    :
                    [
                        .. node.Mesh.Primitives.Select(part =>
                            part.Material is null ? new Material(Material.Lit) : _materials[part.Material]
                        ),
                    ],
                BonesBelow = node.Skin is null ? -1 : FindAboveBones(node, node.Skin),
            }
        );
        foreach (var child in node.VisualChildren)
            AddNode(child, place);
    }

    /// <summary>
    /// Finds the nearest ancestor of a skinned node that is also the skin's first joint or above
    /// it. If Rig holds Body and Hips, and Hips is the first joint, Body yields the index of Rig.
    /// Without a common ancestor it is -1.
    /// </summary>
    int FindAboveBones(Gltf.Node node, Gltf.Skin skin)
    {
        for (var above = node.VisualParent; above is not null; above = above.VisualParent)
        for (var at = skin.Joints[0]; at is not null; at = at.VisualParent)
            if (at == above)
                return _places[above];
        return -1;
    }

    /// <summary>
    /// Masked alpha counts as solid; only BLEND gives alpha blending.
    /// </summary>
    Material ReadMaterial(Gltf.Material from)
    {
        var material = new Material(from.Unlit ? Material.Unlit : Material.Lit, from.Name ?? "")
        {
            Blend = from.Alpha == Gltf.AlphaMode.BLEND ? Blend.Clear : Blend.Solid,
            IsTwoSided = from.DoubleSided,
        };
        if (from.FindChannel("BaseColor") is { } color)
        {
            material.Color = ToColor(color.Color);
            if (color.Texture?.PrimaryImage is { } image)
                material.MainTexture = ReadTexture(image);
        }
        // Set only where the file departs from the default, so other materials have no "_Emission"
        // entry.
        if (from.FindChannel("Emissive") is { HasDefaultContent: false } glow)
            material.Set("_Emission", ToColor(glow.Color));
        if (from.FindChannel("MetallicRoughness") is { } surface)
            material.Set("_Roughness", surface.GetFactor("RoughnessFactor"));
        if (from.Extras?["drift"] is { } drift)
            material.Set("_Drift", (float)drift);
        return material;
    }

    Texture ReadTexture(Gltf.Image image)
    {
        if (!_textures.TryGetValue(image, out var texture))
            _textures.Add(image, texture = Texture.FromPng(image.Name ?? "", image.Content.Content.ToArray(), repeats: true));
        return texture;
    }

    /// <summary>Converts a file's linear colour to the display space that the engine uses.</summary>
    static Color ToColor(Vector4 light)
    {
        // Alpha is no light and stays linear. For the others, 0.5 becomes about 0.735, while 0 and
        // 1 stay put.
        return new Color(ToScreen(light.X), ToScreen(light.Y), ToScreen(light.Z), light.W);

        static float ToScreen(float light) => light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;
    }

    Mesh ReadMesh(Gltf.Mesh from, Gltf.Skin? skin)
    {
        if (_meshes.TryGetValue((from, skin), out var known))
            return known;
        // Without a skin the count is null and the comparison false, so rigid meshes pass.
        if (skin?.Joints.Count > Mesh.MaxBones)
            throw new InvalidDataException(
                $"The mesh \"{from.Name}\" has {skin.Joints.Count} bones, but only {Mesh.MaxBones} can be drawn."
            );
        var count = from.Primitives.Sum(part => part.GetVertexAccessor("POSITION").Count);
        var triangles = new List<int>();
        var parts = new List<MeshPart>();
        // The number of vertices in the primitives before this one, added to its indices because
        // all share one vertex list.
        var first = 0;
        foreach (var part in from.Primitives)
        {
            var firstIndex = triangles.Count;
            // Mirroring reverses the winding, so the last two corners swap. After a primitive of 4
            // vertices, triangle (0, 1, 2) becomes 4, 6, 5.
            foreach (var (a, b, c) in part.GetTriangleIndices())
                triangles.AddRange([first + a, first + c, first + b]);
            parts.Add(new MeshPart(firstIndex, triangles.Count - firstIndex));
            first += part.GetVertexAccessor("POSITION").Count;
        }
        var mesh = new Mesh(
            from.Name ?? "",
            Gather("POSITION", accessor => accessor.AsVector3Array(), Mirror, default),
            [.. triangles],
            [.. parts]
        )
        {
            // Joint indices fit a byte because of the bone limit above. A primitive without joints
            // or weights beside one that has them hangs wholly on bone 0.
            Normals = Gather("NORMAL", accessor => accessor.AsVector3Array(), Mirror, Vector3.UnitY),
            Colors = Gather("COLOR_0", accessor => accessor.AsColorArray(1), ToColor, Color.White),
            Uvs = Gather("TEXCOORD_0", accessor => accessor.AsVector2Array(), uv => uv, default),
            Joints = skin is null
                ? default
                : Gather("JOINTS_0", accessor => accessor.AsVector4Array(), joints => joints, default)
                    .SelectMany(joints => (byte[])[(byte)joints.X, (byte)joints.Y, (byte)joints.Z, (byte)joints.W])
                    .ToArray(),
            Weights = skin is null
                ? default
                : Gather("WEIGHTS_0", accessor => accessor.AsVector4Array(), weights => weights, Vector4.UnitX),
            Bones = skin is null
                ? default
                : skin.Joints.Select((joint, i) => new Bone(joint.Name, _mirror * skin.InverseBindMatrices[i] * _mirror)).ToArray(),
        };
        _meshes.Add((from, skin), mesh);
        return mesh;

        // Merges an attribute of all submeshes; those that lack it get a neutral default.
        TTo[] Gather<TFrom, TTo>(string name, Func<Gltf.Accessor, IReadOnlyList<TFrom>> read, Func<TFrom, TTo> turn, TTo otherwise)
        {
            // An attribute that no primitive has stays empty instead of being filled with
            // defaults.
            if (from.Primitives.All(part => part.GetVertexAccessor(name) is null))
                return [];
            // Goes through the primitives in the order of the triangle loop, or the index offsets
            // would point at the wrong vertices.
            var values = new List<TTo>(count);
            foreach (var part in from.Primitives)
                values.AddRange(
                    part.GetVertexAccessor(name) is { } accessor
                        ? read(accessor).Select(turn)
                        : Enumerable.Repeat(otherwise, part.GetVertexAccessor("POSITION").Count)
                );
            return [.. values];
        }
    }
}
