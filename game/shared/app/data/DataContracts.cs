/*
 * Makes Json.NET check each value before it reaches its member. CreateProperty wraps the member's
 * value provider in a CheckedMember, whose SetValue throws if IsAllowed refuses the value.
 * DataReader handles that error, so the member keeps its earlier value and reading goes on.
 */
using System.ComponentModel.DataAnnotations;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace App;

/// <summary>A value has the right type but is not allowed. The message continues a sentence that starts with the value's path.</summary>
public class DataException(string message) : Exception(message);

/// <summary>A JSON contract resolver that validates each member by its type and attributes.</summary>
sealed class DataContracts(DataReader reader) : DefaultContractResolver
{
    readonly NullabilityInfoContext _nullability = new();

    /// <summary>
    /// Read-only and ignored members are left out, so a file that sets one gets it reported as
    /// unknown.
    /// </summary>
    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        [.. base.CreateProperties(type, memberSerialization).Where(property => property is { Writable: true, Ignored: false })];

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        property.ValueProvider = new CheckedMember(property, MayBeNull(member), reader);
        return property;
    }

    /// <summary>
    /// Unknown nullability, as in code without annotations, counts as allowing null.
    /// </summary>
    bool MayBeNull(MemberInfo member) =>
        (member is FieldInfo field ? _nullability.Create(field) : _nullability.Create((PropertyInfo)member)).WriteState
        != NullabilityState.NotNull;

    sealed class CheckedMember(JsonProperty property, bool mayBeNull, DataReader reader) : IValueProvider
    {
        readonly IValueProvider _member = property.ValueProvider!;

        public object? GetValue(object target) => _member.GetValue(target);

        public void SetValue(object target, object? value)
        {
            // The exception needs no text, since DataReader.HandleError composes the message from
            // the path and the member's rules.
            if (!IsAllowed(value))
                throw new JsonSerializationException();
            // The member may hold one id or several. A lone string is wrapped in a list, and null
            // or another type becomes an empty id, which is skipped.
            foreach (var attribute in property.AttributeProvider!.GetAttributes(typeof(DefinitionIdAttribute), true))
            foreach (var id in value as IEnumerable<string> ?? [value as string ?? ""])
                if (id.Length > 0)
                    reader.References.Add(new(reader.PlaceOfCurrent(), id, (DefinitionIdAttribute)attribute));
            _member.SetValue(target, value);
        }

        /// <summary>
        /// The first matching arm decides, so validation attributes see only values that passed the
        /// others. Whole numbers are checked against the source token because the value is already
        /// converted: 2.5 is refused for an int, 2.0 is accepted.
        /// </summary>
        bool IsAllowed(object? value) =>
            value switch
            {
                null => mayBeNull,
                float number when !float.IsFinite(number) => false,
                double number when !double.IsFinite(number) => false,
                Enum constant when !Enum.IsDefined(constant.GetType(), constant) => false,
                byte or short or ushort or int or uint or long when reader.IsCurrentFractional() => false,
                IList list when list.Contains(null) => false,
                _ => property
                    .AttributeProvider!.GetAttributes(typeof(ValidationAttribute), true)
                    .All(rule => ((ValidationAttribute)rule).IsValid(value)),
            };
    }
}
