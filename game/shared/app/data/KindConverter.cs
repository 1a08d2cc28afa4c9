/*
 * Lets JSON fill members whose type is an abstract class or an interface of this assembly, which
 * can't be created themselves. The "$type" text is looked up among the assembly's concrete,
 * non-generic classes, and the rest of the object then fills the new instance.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace App;

/// <summary>Creates the class named by "$type". Only game classes assignable to the member are allowed.</summary>
sealed class KindConverter : DataConverter
{
    static readonly ILookup<string, Type> _classes = typeof(KindConverter)
        .Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false, IsGenericType: false })
        .ToLookup(type => type.Name);

    public static bool HasKinds(Type type) => type.IsAbstract && type.Assembly == typeof(KindConverter).Assembly;

    public static IEnumerable<string> KindsOf(Type type) =>
        _classes.Where(named => named.Any(type.IsAssignableFrom)).Select(named => named.Key).Order();

    public override bool CanConvert(Type objectType) => HasKinds(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        // Looking at the current token does not advance the reader, so Populate still gets the
        // whole object. The cast requires a reader over a parsed token tree.
        var name = (string)((JTokenReader)reader).CurrentToken!["$type"]!;
        // An unknown name yields an empty group, so Single throws for it, as it does when two
        // classes of that name fit the member.
        var made = Activator.CreateInstance(_classes[name].Single(objectType.IsAssignableFrom))!;
        serializer.Populate(reader, made);
        return made;
    }
}
