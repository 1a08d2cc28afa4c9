using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

/// <summary>
/// For members that hold an observable value, by <c>[JsonConverter(typeof(…))]</c>: the text holds the bare value, and reading
/// fills the instance that the member has, so its listeners stay and hear of it.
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
