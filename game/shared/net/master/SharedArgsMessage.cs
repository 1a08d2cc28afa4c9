using System.Collections.Frozen;
using App.Network;
using Newtonsoft.Json;

namespace Game.Core.Shared;

/// <summary>The arguments of a command that client and master both execute. Serves as it is for a command without data.</summary>
public class SharedArgsMessage : SMessageBase, ISharedCommandArgs
{
    static readonly FrozenDictionary<string, Type> _types = typeof(SharedArgsMessage)
        .Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(SharedArgsMessage)) && type.GetConstructor([]) is not null)
        .ToFrozenDictionary(GetWireName);

    /// <summary>The class's name on the wire: its full name, unless it declares another.</summary>
    [JsonIgnore]
    public string WireName => GetWireName(GetType());

    /// <summary>Makes empty arguments. Only classes derived from this one can be named.</summary>
    public static SharedArgsMessage Create(string wireName) =>
        _types.TryGetValue(wireName, out var type)
            ? (SharedArgsMessage)Activator.CreateInstance(type)!
            : throw new InvalidDataException($"'{wireName}' is not a class of command arguments.");

    static string GetWireName(Type type) =>
        (Attribute.GetCustomAttribute(type, typeof(WireNameAttribute), inherit: false) as WireNameAttribute)?.Name ?? type.FullName!;
}

/// <summary>Declares a wire name that differs from the class's full name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WireNameAttribute(string name) : Attribute
{
    public string Name => name;
}
