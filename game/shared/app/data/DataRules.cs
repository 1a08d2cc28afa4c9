/*
 * Puts into words what a JSON member accepts, judged by its type and its attributes. The first
 * case that fits wins, so the order matters: bool, float and double are primitive too and must
 * come before the whole numbers, and a string is also an IEnumerable. Types with a phrase from
 * DataConverter are settled before the general dictionary and list cases.
 */
using System.ComponentModel.DataAnnotations;
using Newtonsoft.Json.Serialization;

namespace App;

/// <summary>Describes the values that a JSON member allows.</summary>
static class DataRules
{
    public static string Allowed(Type type, JsonProperty? property)
    {
        // A nullable member is described by its underlying type, so int? reads like int.
        type = Nullable.GetUnderlyingType(type) ?? type;
        var range = property?.AttributeProvider?.GetAttributes(typeof(RangeAttribute), true).OfType<RangeAttribute>().FirstOrDefault();
        // Without a range, a whole number gets the limits of its type: a byte gives "a whole
        // number from 0 to 255".
        return type switch
        {
            _ when type == typeof(string) => property?.AttributeProvider?.GetAttributes(typeof(MachineAddressAttribute), true).Count > 0
                ? "an IPv4 address such as 192.0.2.1"
                : "text",
            _ when type == typeof(bool) => "true or false",
            _ when type == typeof(float) || type == typeof(double) => range is null
                ? "a number"
                : $"a number from {range.Minimum} to {range.Maximum}",
            { IsEnum: true } => $"one of {string.Join(", ", Enum.GetNames(type).Select(name => $"\"{name}\""))}",
            { IsPrimitive: true } =>
                $"a whole number from {range?.Minimum ?? type.GetField("MinValue")?.GetValue(null)} to {range?.Maximum ?? type.GetField("MaxValue")?.GetValue(null)}",
            _ when DataConverter.AllowedFor(type) is { } allowed => allowed,
            _ when type.IsAssignableTo(typeof(IDictionary)) => "an object",
            _ when type.IsAssignableTo(typeof(IEnumerable)) => "a list",
            _ => "an object",
        };
    }
}
