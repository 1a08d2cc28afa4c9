using Newtonsoft.Json;

namespace App;

sealed class ResourceLinkConverter(Resources? resources) : DataConverter
{
    readonly HashSet<string> _files = resources is null ? [] : [.. resources.Library.Paths];

    public static bool IsLink(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ResourceLink<>);

    public override bool CanConvert(Type objectType) => IsLink(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        var path = (string)reader.Value!;
        // Templates are registered by code that not every role has, so only files can be checked.
        var isFile = !objectType.GetGenericArguments()[0].IsAssignableTo(typeof(EngineObject));
        // Meshes and materials are addressed below the path of their model.
        if (isFile && !_files.Contains(path) && !_files.Contains(path[..Math.Max(path.LastIndexOf('/'), 0)]))
            throw new DataException($"names \"{path}\", which is not a file in the content folder.");
        return Activator.CreateInstance(objectType, path, resources);
    }
}
