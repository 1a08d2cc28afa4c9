using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

/// <summary>Reads a list by appending to the existing instance, so its listeners are kept and notified.</summary>
public class NotifierListJsonConverter<T> : JsonConverter
{
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => serializer.Serialize(writer, value);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var list = (NotifierList<T>)existingValue!;
        list.AddRange(serializer.Deserialize<List<T>>(reader)!);
        return list;
    }

    public override bool CanConvert(Type objectType) => objectType == typeof(NotifierList<T>);
}
