/*
 * Fills the existing NotifierDictionary from JSON through AddRange, so its listeners get one range
 * event. The instance must already exist, since nothing here creates one.
 */
using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

/// <inheritdoc cref="NotifierListJsonConverter{T}"/>
public class NotifierDictionaryJsonConverter<TKey, TValue> : JsonConverter
    where TKey : notnull
{
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => serializer.Serialize(writer, value);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var table = (NotifierDictionary<TKey, TValue>)existingValue!;
        // Nothing is cleared first, so a key that the table already holds makes this throw.
        table.AddRange(serializer.Deserialize<IDictionary<TKey, TValue>>(reader)!);
        return table;
    }

    public override bool CanConvert(Type objectType) => objectType == typeof(IDictionary<TKey, TValue>);
}
