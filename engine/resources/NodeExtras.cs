/*
 * Turns the JSON extras of one model object into plain values that can be read later without
 * touching the JSON. The constructor fills Values first and then derives tag, layer, marker and
 * collider from it, so that order must stay. ReadCollider checks a collider's settings at once and
 * returns an action that only applies them, so a bad file fails while it is read, not when an
 * object is made. ModelNode.Furnish runs that action on the object it furnishes.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>What a model file notes about an object in its extras.</summary>
sealed class NodeExtras
{
    readonly string _node;

    public NodeExtras(string node, JsonObject extras, Mesh? mesh)
    {
        // Set before anything is read, because the errors of ReadCollider and Lacks name the
        // object by it.
        _node = node;
        // Worlds on several threads may read these, which the JSON objects themselves don't allow.
        foreach (var (name, value) in extras)
            Values[name] = value?.GetValueKind() switch
            {
                JsonValueKind.String => value.GetValue<string>(),
                JsonValueKind.Number => value.GetValue<float>(),
                JsonValueKind.True => true,
                JsonValueKind.Array => value.AsArray().Select(number => number!.GetValue<float>()).ToArray(),
                _ => false,
            };
        Tag = Values.GetValueOrDefault("tag") as string ?? "";
        // A number is cut to a whole one, so 3.7 gives 3. A missing or text layer gives 0; for a
        // text, ModelNode.Furnish looks up LayerName instead.
        Layer = (int)(Values.GetValueOrDefault("layer") as float? ?? 0);
        LayerName = Values.GetValueOrDefault("layer") as string;
        Marker = Values.GetValueOrDefault("marker") as string;
        // Only a missing key means no collider: a JSON null or false is stored as false, matches
        // no shape and throws.
        AddCollider = Values.TryGetValue("collider", out var shape) ? ReadCollider(shape, mesh) : null;
    }

    public string Tag { get; }

    public int Layer { get; }

    public string? LayerName { get; }

    public string? Marker { get; }

    /// <summary>Adds the object's collider; null if it has none.</summary>
    public Action<SceneObject>? AddCollider { get; }

    /// <summary>All of them by name: texts, numbers, yes or no, lists of numbers.</summary>
    public Dictionary<string, object> Values { get; } = [];

    Action<SceneObject> ReadCollider(object shape, Mesh? mesh)
    {
        var isTrigger = Values.GetValueOrDefault("trigger") is true;
        switch (shape)
        {
            case "box":
                // Lists are stored as float arrays, so [1, 2, 3] matches; a missing size, a single
                // number or a list of another length throws.
                var size = Values.GetValueOrDefault("size") is float[] { Length: 3 } numbers
                    ? new Vector3(numbers)
                    : throw Lacks("a \"size\" of three numbers");
                return target =>
                    target.Add<BoxCollider>(box =>
                    {
                        box.Size = size;
                        box.IsTrigger = isTrigger;
                    });
            case "sphere":
                var radius = Number("radius");
                return target =>
                    target.Add<SphereCollider>(sphere =>
                    {
                        sphere.Radius = radius;
                        sphere.IsTrigger = isTrigger;
                    });
            case "capsule":
                var width = Number("radius");
                var height = Number("height");
                return target =>
                    target.Add<CapsuleCollider>(capsule =>
                    {
                        capsule.Radius = width;
                        capsule.Height = height;
                        capsule.IsTrigger = isTrigger;
                    });
            case "mesh":
                // Built once while loading, so the objects that this action is run on share one
                // CollisionMesh.
                var surface = mesh is null ? throw Lacks("a mesh") : new CollisionMesh(mesh.Positions.Span, mesh.Triangles.Span);
                var isConvex = Values.GetValueOrDefault("convex") is true;
                return target =>
                    target.Add<MeshCollider>(collider =>
                    {
                        collider.Mesh = surface;
                        collider.IsConvex = isConvex;
                        collider.IsTrigger = isTrigger;
                    });
            default:
                throw new InvalidDataException(
                    $"the object \"{_node}\" has the unknown collider shape \"{shape}\"; the shapes are box, sphere, capsule and mesh."
                );
        }
    }

    /// <summary>
    /// JSON numbers are all kept as float, so 2 and 2.5 both pass, as does 0; a missing entry or
    /// one of another kind gives null and throws.
    /// </summary>
    float Number(string name) => Values.GetValueOrDefault(name) as float? ?? throw Lacks($"the number \"{name}\"");

    InvalidDataException Lacks(string what) => new($"the object \"{_node}\" is a collider without {what}.");
}
