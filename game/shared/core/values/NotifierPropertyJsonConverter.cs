using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

/// <summary>
/// Converts an observable value to its bare value. Reading fills the existing instance, so its listeners are kept and notified.
/// </summary>
public class NotifierPropertyJsonConverter<T> : JsonConverter
{
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        serializer.Serialize(writer, ((INotifierProperty<T>)value!).Value);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var property = (INotifierProperty<T>)existingValue!;
        property.Value = serializer.Deserialize<T>(reader)!;
        return property;
    }

    public override bool CanConvert(Type objectType) => objectType == typeof(NotifierProperty<T>);
}
