using Newtonsoft.Json;

namespace EngineCore.NotifierTypes;

/// <summary>An observable value as its converter sees it, whatever its type.</summary>
interface IStoredProperty
{
    void Write(JsonWriter writer, JsonSerializer serializer);

    void Read(JsonReader reader, JsonSerializer serializer);
}

/// <summary>
/// Converts an observable value to its bare value. Reading fills the existing instance, so its listeners are kept and notified.
/// </summary>
sealed class NotifierPropertyJsonConverter : JsonConverter
{
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        ((IStoredProperty)value!).Write(writer, serializer);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var property = (IStoredProperty)existingValue!;
        property.Read(reader, serializer);
        return property;
    }

    public override bool CanConvert(Type objectType) => typeof(IStoredProperty).IsAssignableFrom(objectType);
}
