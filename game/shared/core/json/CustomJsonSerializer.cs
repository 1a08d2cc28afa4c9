/*
 * Sets up the shared JSON serializer with its own naming and boolean rules. The resolver turns
 * member names into snake_case and opens non-public setters to reading, and the converter accepts
 * 1 as true. Booleans are written as true and false. The constructor is private, so callers go
 * through Instance.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core.Serialization;

/// <summary>A serializer for services that use snake_case names and 0 or 1 for booleans.</summary>
public sealed partial class CustomJsonSerializer : JsonSerializer
{
    CustomJsonSerializer()
        : base(
            new JsonSerializerSettings
            {
                ContractResolver = new NamesContractResolver(),
                MissingMemberHandling = MissingMemberHandling.Ignore,
                Converters = [new BoolConverter()],
            }
        ) { }

    public static CustomJsonSerializer Instance { get; } = new();

    /// <summary>
    /// Finds a capital that follows a word character, where an underscore belongs: "playerName"
    /// becomes "player_Name" and is then lowered. Matches do not overlap, so "userID" gives
    /// "user_id".
    /// </summary>
    [GeneratedRegex(@"(\w)([A-Z])")]
    static partial Regex NewWord { get; }

    public class NamesContractResolver : DefaultContractResolver
    {
        /// <summary>An explicit JSON name wins over the same name derived from another member.</summary>
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            var members = base.CreateProperties(type, memberSerialization);
            Dictionary<string, JsonProperty> taken = [];
            // Loops over a copy because members may be removed on the way.
            foreach (var member in members.ToArray())
            {
                var name = member.PropertyName!;
                if (member.AttributeProvider!.GetAttributes(typeof(JsonPropertyAttribute), true).Count > 0)
                {
                    // A member that got this name by derivation earlier is dropped, so the
                    // explicit one alone reads and writes it.
                    if (taken.TryGetValue(name, out var other))
                        members.Remove(other);
                    taken[name] = member;
                }
                else if (taken.TryAdd(NewWord.Replace(name, "$1_$2").ToLowerInvariant(), member))
                {
                    member.PropertyName = NewWord.Replace(name, "$1_$2").ToLowerInvariant();
                }
                // Lets the library fill properties whose setter is not public. The lookup uses the
                // declaring type, because a private setter of a base class does not show through a
                // derived one. Fields find no property and keep their setting.
                member.Writable |=
                    member
                        .DeclaringType!.GetProperty(
                            member.UnderlyingName!,
                            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
                        )
                        ?.SetMethod
                        is not null;
            }
            return members;
        }
    }

    public class BoolConverter : JsonConverter<bool>
    {
        public override void WriteJson(JsonWriter writer, bool value, Newtonsoft.Json.JsonSerializer serializer) =>
            writer.WriteValue(value);

        public override bool ReadJson(
            JsonReader reader,
            Type objectType,
            bool existingValue,
            bool hasExistingValue,
            Newtonsoft.Json.JsonSerializer serializer
        )
        {
            // True, 1 and "1" read as true. Other input reads as false, such as null, 0, 2 or the
            // string "true".
            var isTrue = reader.Value is true || Convert.ToString(reader.Value, CultureInfo.InvariantCulture) == "1";
            // Moves past the content of an array or object, so that the reader stands at the end
            // of this value; after a plain value it does nothing.
            reader.Skip();
            return isTrue;
        }
    }
}
