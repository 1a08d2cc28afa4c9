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

/// <summary>Gives every observable value the converter for its type, so that no member has to name one.</summary>
sealed class NotifierPropertyJsonConverter : JsonConverter
{
    /// <summary>The serializer has an instance of this class for each type of property.</summary>
    JsonConverter? _converter;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        For(value!.GetType()).WriteJson(writer, value, serializer);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        For(objectType).ReadJson(reader, objectType, existingValue, serializer);

    public override bool CanConvert(Type objectType) => true;

    JsonConverter For(Type property) =>
        _converter ??= (JsonConverter)
            Activator.CreateInstance(typeof(NotifierPropertyJsonConverter<>).MakeGenericType(property.GetGenericArguments()))!;
}
