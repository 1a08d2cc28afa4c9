/*
 * Writes the class name into the JSON and uses it on reading to create the right class before
 * filling in its members.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Core.Shared;

/// <summary>Stores command arguments with the name of their class. The name may stand anywhere in the object, as databases reorder keys.</summary>
public class SharedArgsJsonConverter : JsonConverter<SharedArgsMessage>
{
    const string TypeKey = "$type";

    public override void WriteJson(JsonWriter writer, SharedArgsMessage? value, JsonSerializer serializer)
    {
        // This does not use the serializer passed in, so a converter registered only there is not
        // called again for the same object.
        var json = JObject.FromObject(value!);
        json.AddFirst(new JProperty(TypeKey, WireNames.OfClass(value!.GetType())));
        json.WriteTo(writer);
    }

    public override SharedArgsMessage? ReadJson(
        JsonReader reader,
        Type objectType,
        SharedArgsMessage? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        // A JSON null becomes an empty message instead of null.
        if (reader.TokenType == JsonToken.Null)
            return new SharedArgsMessage();
        var json = JObject.Load(reader);
        var args = WireNames.Create<SharedArgsMessage>((string?)json[TypeKey] ?? "");
        // The name has served its purpose and must not reach Populate as a member.
        json.Remove(TypeKey);
        using var members = json.CreateReader();
        JsonSerializer.Create().Populate(members, args);
        return args;
    }
}
