using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Core.Shared;

/// <summary>The compact JSON without type names in which contexts are sent and player states are stored.</summary>
public static class SharedJson
{
    // Without this setting a nickname that looks like a date would come back in another format.
    static readonly JsonSerializerSettings _settings = new() { DateParseHandling = DateParseHandling.None };

    public static string Write(object value) => JsonConvert.SerializeObject(value, _settings);

    /// <summary>Also reads a <see cref="JObject"/>, for migrations.</summary>
    public static T Read<T>(string text) =>
        JsonConvert.DeserializeObject<T>(text, _settings) ?? throw new JsonSerializationException($"The text holds no {typeof(T).Name}.");

    public static void Populate(string text, object target) => JsonConvert.PopulateObject(text, target, _settings);
}
