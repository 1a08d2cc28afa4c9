/*
 * Converts the short forms used in JSON content into colors, vectors, curves, resource links and
 * objects of a named class. The serializer picks a converter through CanConvert and calls
 * ReadJson; the simple values share DataConverter<T>, which loads the token and leaves only Read
 * to its subclasses. JSON null becomes null in all of them. AllowedFor describes in words what a
 * type accepts, so it has to change along with the converters.
 */
using System.Numerics;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App;

/// <summary>Reads values that are written shorter than their members. Fails on anything else, whatever the error.</summary>
abstract class DataConverter : JsonConverter
{
    /// <summary>
    /// Keyed by the exact type; a new DataConverter&lt;T&gt; needs an entry here, or AllowedFor
    /// returns null for it.
    /// </summary>
    static readonly Dictionary<Type, string> _allowed = new()
    {
        [typeof(Color)] = "a color such as \"#FF8020\" or \"#FF8020C0\"",
        [typeof(Vector3)] = "three numbers such as [0, 1.5, 2]",
        [typeof(Curve)] = "a list of points such as [[0, 0], [0.3, 0.8], [1, 1]]",
    };

    public static string? AllowedFor(Type type) =>
        ResourceLinkConverter.IsLink(type) ? "the path of a resource, without extension"
        : KindConverter.HasKinds(type) ? $"an object whose \"$type\" is one of {string.Join(", ", KindConverter.KindsOf(type))}"
        : _allowed.GetValueOrDefault(type);

    /// <summary>
    /// Makes the serializer write these types in its default way, without calling WriteJson.
    /// </summary>
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}

abstract class DataConverter<T> : DataConverter
{
    /// <summary>
    /// Accepts the nullable form too, so a member of type Color? is read like a Color.
    /// </summary>
    public override bool CanConvert(Type objectType) => objectType == typeof(T) || Nullable.GetUnderlyingType(objectType) == typeof(T);

    /// <summary>
    /// Loading the token consumes the whole value and leaves the reader at its end, where the
    /// serializer expects it.
    /// </summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? null : Read(JToken.Load(reader));

    protected abstract T Read(JToken value);
}

sealed class ColorConverter : DataConverter<Color>
{
    protected override Color Read(JToken value) => Color.Hex(value.Value<string>() ?? "");
}

sealed class Vector3Converter : DataConverter<Vector3>
{
    protected override Vector3 Read(JToken value) => value is JArray { Count: 3 } numbers
        ? new Vector3(numbers[0].Value<float>(), numbers[1].Value<float>(), numbers[2].Value<float>())
        : throw new JsonSerializationException();
}

sealed class CurveConverter : DataConverter<Curve>
{
    protected override Curve Read(JToken value) =>
        Curve.Straight([.. value.Children().Select(point => (point[0]!.Value<float>(), point[1]!.Value<float>()))]);
}

sealed class ResourceLinkConverter(Resources? resources) : DataConverter
{
    /// <summary>
    /// Without resources the set is empty, so links to files are refused while links to templates
    /// still pass.
    /// </summary>
    readonly HashSet<string> _files = resources is null ? [] : [.. resources.Library.Paths];

    public static bool IsLink(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ResourceLink<>);

    public override bool CanConvert(Type objectType) => IsLink(objectType);

    /// <summary>
    /// A file link such as "models/tree/bark" passes if the library has that path or its parent,
    /// "models/tree".
    /// </summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        var path = (string)reader.Value!;
        // Templates are built by code that not every role has.
        var isFile = !objectType.GetGenericArguments()[0].IsAssignableTo(typeof(EngineObject));
        // A mesh and a material lie below the path of their model.
        if (isFile && !_files.Contains(path) && !_files.Contains(path[..Math.Max(path.LastIndexOf('/'), 0)]))
            throw new DataException($"names \"{path}\", which is no file in the content folder.");
        // Found by reflection, so the link type must keep a constructor that takes the path and
        // the resources.
        return Activator.CreateInstance(objectType, path, resources);
    }
}

/// <summary>Makes an object of the class that its "$type" names. Every class of the game that fits the place will do, and no other.</summary>
sealed class KindConverter : DataConverter
{
    /// <summary>
    /// Grouped by short name, because classes in different namespaces may share one; an unknown
    /// name gives an empty group.
    /// </summary>
    static readonly ILookup<string, Type> _classes =
        typeof(KindConverter).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false, IsGenericType: false }).ToLookup(type => type.Name);

    /// <summary>
    /// Interfaces count as abstract as well. Concrete classes are left to the serializer's default
    /// reading.
    /// </summary>
    public static bool HasKinds(Type type) => type.IsAbstract && type.Assembly == typeof(KindConverter).Assembly;

    public static IEnumerable<string> KindsOf(Type type) => _classes.Where(named => named.Any(type.IsAssignableFrom)).Select(named => named.Key).Order();

    public override bool CanConvert(Type objectType) => HasKinds(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        // The cast demands that the JSON is read from a loaded token, not from text. That lets the
        // name be looked up without advancing, so Populate still starts at the beginning of the
        // object.
        var name = (string)((JTokenReader)reader).CurrentToken!["$type"]!;
        // Single throws if no class of that name fits the place, or if several do. The class needs
        // a parameterless constructor.
        var made = Activator.CreateInstance(_classes[name].Single(objectType.IsAssignableFrom))!;
        serializer.Populate(reader, made);
        return made;
    }
}
