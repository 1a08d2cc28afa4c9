/*
 * Translates between types and the names that stand for them in JSON. Add fills a pair of lookups,
 * first with the plain types and then with those the program registers, which must happen before
 * data using them is written or read. For writing, BindToName builds a name through NameOf; for
 * reading, BindToType takes it apart through TypeOf and Split. Both directions recurse into arrays
 * and collections and throw JsonSerializationException for a type they do not know.
 */
using Core.ErrorHandling;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core.Serialization;

/// <summary>
/// The allow-list of "$type" names: registered types and collections of them, such as "Dictionary[string,ModelItem]". No other type is
/// written or instantiated.
/// </summary>
public class JsonTypes : ISerializationBinder
{
    /// <summary>
    /// How many arrays or collections may enclose a registered type when a name is read.
    /// "List[List[List[List[int]]]]" uses up all four, and one more level is refused.
    /// </summary>
    const int DeepestNesting = 4;

    static readonly Type[] _plainTypes =
    [
        typeof(string),
        typeof(bool),
        typeof(char),
        typeof(byte),
        typeof(sbyte),
        typeof(short),
        typeof(ushort),
        typeof(int),
        typeof(uint),
        typeof(long),
        typeof(ulong),
        typeof(float),
        typeof(double),
        typeof(decimal),
        typeof(DateTime),
        typeof(TimeSpan),
        typeof(object),
    ];

    /// <summary>
    /// Each key must equal the class name without its backtick suffix, because NameOf writes the
    /// class name and TypeOf looks it up here.
    /// </summary>
    static readonly Dictionary<string, Type> _collections = new()
    {
        ["List"] = typeof(List<>),
        ["HashSet"] = typeof(HashSet<>),
        ["Dictionary"] = typeof(Dictionary<,>),
        ["NotifierList"] = typeof(NotifierList<>),
        ["NotifierDictionary"] = typeof(NotifierDictionary<,>),
    };

    readonly Dictionary<string, Type> _types = [];
    /// <summary>
    /// The reverse of the lookup above. Add fills both, so that a name read back gives the type it
    /// was written for.
    /// </summary>
    readonly Dictionary<Type, string> _names = [];

    public JsonTypes()
    {
        foreach (var type in _plainTypes)
            Add(type, type.CodeName());
    }

    /// <summary>Registers a type. Stored data uses the name, so it must stay the same if the class is renamed.</summary>
    public JsonTypes Add<T>(string name) => Add(typeof(T), name);

    JsonTypes Add(Type type, string name)
    {
        // These characters build the names of arrays and collections, so TypeOf could not tell
        // where such a name ends.
        if (name.AsSpan().ContainsAny("[],"))
            throw new ArgumentException($"A JSON type name must not contain brackets or commas: {name}", nameof(name));
        if (!_types.TryAdd(name, type))
            throw new ArgumentException($"{name} is the name of {_types[name].CodeName()} already", nameof(name));
        // Throws if the type already has a name, since writing needs a single one.
        _names.Add(type, name);
        return this;
    }

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        // Without an assembly the JSON holds the bare name, the only form BindToType accepts.
        assemblyName = null;
        typeName = NameOf(serializedType);
    }

    public Type BindToType(string? assemblyName, string typeName) =>
        (assemblyName is null ? TypeOf(typeName, DeepestNesting) : null)
        ?? throw new JsonSerializationException($"Not a registered type: {typeName}");

    string NameOf(Type type)
    {
        if (_names.TryGetValue(type, out var name))
            return name;
        // Covers one-dimensional arrays, nested ones included: "int[][]". An array with more
        // dimensions falls through to the exception.
        if (type.IsSZArray)
            return $"{NameOf(type.GetElementType()!)}[]";
        // Dictionary<string, List<int>> becomes "Dictionary[string,List[int]]".
        if (type.IsGenericType && _collections.ContainsValue(type.GetGenericTypeDefinition()))
            return $"{type.Name.Split('`')[0]}[{string.Join(',', type.GetGenericArguments().Select(NameOf))}]";
        throw new JsonSerializationException($"{type.CodeName()} has no name in JSON: add it to the registered types");
    }

    Type? TypeOf(string name, int nesting)
    {
        if (_types.TryGetValue(name, out var type))
            return type;
        // Registered names are looked up first, so at zero a plain "int" is still found, but no
        // further brackets are opened.
        if (nesting == 0 || !name.EndsWith(']'))
            return null;
        // The last suffix is the outermost array: "List[int][]" is an array of lists.
        if (name.EndsWith("[]"))
            return TypeOf(name[..^2], nesting - 1)?.MakeArrayType();

        var bracket = name.IndexOf('[');
        if (!_collections.TryGetValue(name[..bracket], out var collection))
            return null;
        // Unknown items drop out, so the count no longer fits and the whole name is refused:
        // "Dictionary[string,Unknown]" leaves one type where two are needed.
        var items = Split(name[(bracket + 1)..^1]).Select(item => TypeOf(item, nesting - 1)).OfType<Type>().ToArray();
        return items.Length == collection.GetGenericArguments().Length ? collection.MakeGenericType(items) : null;
    }

    /// <summary>Splits at the commas outside brackets.</summary>
    static IEnumerable<string> Split(string items)
    {
        var start = 0;
        var depth = 0;
        for (var i = 0; i < items.Length; i++)
        {
            depth += items[i] switch
            {
                '[' => 1,
                ']' => -1,
                _ => 0,
            };
            // In "string,Dictionary[int,bool]" the first comma is at depth 0 and splits; the
            // second is at depth 1 and stays inside its item.
            if (items[i] != ',' || depth != 0)
                continue;
            yield return items[start..i];
            start = i + 1;
        }
        // The last item has no comma after it; a text without commas comes back whole.
        yield return items[start..];
    }
}
