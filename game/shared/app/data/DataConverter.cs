/*
 * Shares what the read-only converters have in common. DataConverter<T> accepts T and its nullable
 * form, and passes everything but null to the subclass's Read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App;

/// <summary>The base of converters for values with a short JSON form. Any other input is an error.</summary>
abstract class DataConverter : JsonConverter
{
    static readonly Dictionary<Type, string> _allowed = new()
    {
        [typeof(Color)] = "a color such as \"#FF8020\" or \"#FF8020C0\"",
        [typeof(Vector3)] = "three numbers such as [0, 1.5, 2]",
        [typeof(Curve)] = "a list of points such as [[0, 0], [0.3, 0.8], [1, 1]]",
    };

    /// <summary>
    /// Returns a phrase that fits after "must be", or null for a type that has no special form
    /// here.
    /// </summary>
    public static string? AllowedFor(Type type) =>
        ResourceLinkConverter.IsLink(type) ? "the path of a resource, without extension"
        : KindConverter.HasKinds(type) ? $"an object whose \"$type\" is one of {string.Join(", ", KindConverter.KindsOf(type))}"
        : _allowed.GetValueOrDefault(type);

    /// <summary>
    /// Json.NET therefore writes these types in its default way and doesn't call WriteJson.
    /// </summary>
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}

abstract class DataConverter<T> : DataConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(T) || Nullable.GetUnderlyingType(objectType) == typeof(T);

    /// <summary>
    /// JToken.Load takes the whole value off the reader before Read examines it, so after a refusal
    /// reading can continue behind it. A null is judged later, by CheckedMember.
    /// </summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? null : Read(JToken.Load(reader));

    protected abstract T Read(JToken value);
}
