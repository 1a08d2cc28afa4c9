using System.Text.RegularExpressions;
using EngineCore.Utils;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace App;

/// <summary>
/// Reads hand-written JSON such as settings and definitions. Each mistake is reported in one line with the file, the path and the allowed
/// values. Polymorphic objects name their class in "$type".
/// </summary>
public sealed partial class DataReader
{
    readonly JsonSerializer _serializer;
    string _file = "";
    Type _rootType = typeof(object);
    JToken _root = JValue.CreateNull();
    JTokenReader _reader = new(JValue.CreateNull());

    /// <summary>Without resources, the JSON cannot contain resource links.</summary>
    public DataReader(Resources? resources = null)
    {
        _serializer = JsonSerializer.Create(
            new JsonSerializerSettings
            {
                ContractResolver = new DataContracts(this),
                Converters =
                [
                    new ColorConverter(),
                    new Vector3Converter(),
                    new CurveConverter(),
                    new ResourceLinkConverter(resources),
                    new KindConverter(),
                ],
                MetadataPropertyHandling = MetadataPropertyHandling.ReadAhead,
                MissingMemberHandling = MissingMemberHandling.Error,
                ObjectCreationHandling = ObjectCreationHandling.Replace,
            }
        );
        _serializer.Error += HandleError;
    }

    /// <summary>The mistakes found so far, one line each. The affected members keep their previous values.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>Unknown members that were skipped, one line each.</summary>
    public List<string> UnknownMembers { get; } = [];

    /// <summary>The definition ids that the read files refer to.</summary>
    public List<DefinitionReference> References { get; } = [];

    /// <summary>Returns null if the text could not be read at all.</summary>
    public T? Read<T>(string file, string text)
        where T : class
    {
        _file = file;
        _rootType = typeof(T);
        try
        {
            using var json = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            _root = JToken.Load(json, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
            while (json.Read()) { }
        }
        catch (JsonReaderException error)
        {
            Problems.Add(
                $"{file}:{Math.Max(1, error.LineNumber)}: {(text.IsBlank() ? "The file is empty." : Position.Replace(error.Message, ""))}"
            );
            return null;
        }
        if (_root.Type == JTokenType.Null)
            Problems.Add($"{PlaceOf(_root)} must be {DataRules.Allowed(_rootType, null)}, but is null.");
        using (_reader = new JTokenReader(_root))
            return _serializer.Deserialize<T>(_reader);
    }

    [GeneratedRegex(@" Path '.*', line \d+, position \d+\.$")]
    static partial Regex Position { get; }

    void HandleError(object? sender, Newtonsoft.Json.Serialization.ErrorEventArgs args)
    {
        var context = args.ErrorContext;
        context.Handled = true;
        var (property, type) = FindTarget(context.OriginalObject, context.Member);
        // The error may be nested inside the value that failed.
        var token = _root.SelectToken(context.Path) ?? _root;
        while (
            token.Parent is { } parent
            && !(
                parent is JProperty named
                    ? named.Name.Equals(context.Member)
                    : parent is JArray list && list.IndexOf(token).Equals(context.Member)
            )
        )
            token = parent;
        if (type is null)
            UnknownMembers.Add($"{PlaceOf(token)} is unknown. There are {string.Join(", ", NamesOf(context.OriginalObject!))}.");
        else if (context.Error is DataException)
            Problems.Add($"{PlaceOf(token)} {context.Error.Message}");
        else
            Problems.Add(
                $"{PlaceOf(token)} must be {DataRules.Allowed(type, property)}, but is {Shorten(token.ToString(Formatting.None))}."
            );
    }

    /// <summary>Finds the member or element type that a value was read for; empty if the class has no such member.</summary>
    (JsonProperty? Property, Type? Type) FindTarget(object? owner, object? member)
    {
        switch (owner is null ? null : _serializer.ContractResolver.ResolveContract(owner.GetType()))
        {
            case JsonObjectContract contract:
                var property = contract.Properties.GetClosestMatchProperty($"{member}");
                return (property, property?.PropertyType);
            case JsonArrayContract list:
                return (null, list.CollectionItemType);
            case JsonDictionaryContract table:
                return (null, table.DictionaryValueType);
            default:
                return (null, _rootType);
        }
    }

    IEnumerable<string?> NamesOf(object owner) =>
        from property in ((JsonObjectContract)_serializer.ContractResolver.ResolveContract(owner.GetType())).Properties
        select property.PropertyName;

    internal string PlaceOfCurrent() => PlaceOf(_reader.CurrentToken ?? _root);

    internal bool IsCurrentFractional() => _reader.CurrentToken is JValue { Value: double value } && value != Math.Truncate(value);

    string PlaceOf(JToken token) => $"{_file}:{((IJsonLineInfo)token).LineNumber}: {(token.Path.Length > 0 ? token.Path : "The file")}";

    static string Shorten(string value) => value.Length > 40 ? $"{value[..37]}..." : value;
}
