/*
 * Converts objects to JSON and back through Newtonsoft.Json, with settings and an encoding fixed
 * at construction. The generic byte methods go through the string methods and wrap the library's
 * errors in SerializationException. The string, token and Populate methods let those errors
 * through as they are. Subclasses change the behaviour mainly through the settings they pass in.
 */
using System.Text;
using Core.ErrorHandling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Library = Newtonsoft.Json.JsonSerializer;

namespace Core.Serialization;

public interface ISerializer
{
    byte[] Serialize(object obj);
    T? Deserialize<T>(byte[] data);
}

/// <summary>
/// The base class is written with its namespace to tell it from System.FormatException.
/// </summary>
public class SerializationException : ErrorHandling.FormatException
{
    public SerializationException(string message)
        : base(message) { }

    public SerializationException(string message, params object?[] values)
        : base(message, values) { }

    public SerializationException(Exception innerException, string message)
        : base(innerException, message) { }

    public SerializationException(Exception innerException, string message, params object?[] values)
        : base(innerException, message, values) { }
}

public class JsonSerializer : ISerializer
{
    readonly Encoding _encoding;
    readonly JsonSerializerSettings _settings;
    Library? _jsonSerializer;

    public JsonSerializer(JsonSerializerSettings settings, Encoding? encoding = null)
    {
        _settings = settings;
        _encoding = encoding ?? Encoding.UTF8;
    }

    public JsonSerializer(Encoding? encoding = null)
        : this(new JsonSerializerSettings { Formatting = Formatting.Indented }, encoding) { }

    /// <summary>Creates the serializer used for storage and messages. It writes "$type" with the registered names.</summary>
    public JsonSerializer(JsonTypes types)
        : this(
            new JsonSerializerSettings
            {
                TypeNameHandling = TypeNameHandling.All,
                SerializationBinder = types,
                DateParseHandling = DateParseHandling.None,
            }
        ) { }

    /// <summary>
    /// A format string whose {0} becomes the object's own text. An override must not ask for
    /// further values, since only the object is supplied.
    /// </summary>
    protected virtual string SerializeFailure => "Failed to serialize {0}";

    /// <summary>
    /// Built from the same settings on first use and then kept, so tokens follow the same resolver,
    /// binder and converters as text.
    /// </summary>
    Library TokenSerializer => _jsonSerializer ??= Library.Create(_settings);

    public byte[] Serialize(object obj)
    {
        // Null is refused here, whereas SerializeString accepts it and returns the text "null".
        if (obj is null)
            throw new SerializationException("Object to serialize is NULL");
        string text;
        try
        {
            text = SerializeString(obj);
        }
        catch (Exception error)
        {
            // The object is typed as object, so even an array counts as one format value.
            throw new SerializationException(error, SerializeFailure, obj);
        }
        return _encoding.GetBytes(text);
    }

    public string SerializeString(object? obj) => JsonConvert.SerializeObject(obj, _settings);

    public T? Deserialize<T>(byte[] data)
    {
        // Decoded before the try because the error message quotes the text.
        var text = _encoding.GetString(data);
        try
        {
            return DeserializeString<T>(text);
        }
        catch (Exception error)
        {
            // The JSON goes in as a value and not as part of the format, so its braces are not
            // taken for placeholders.
            throw new SerializationException(error, "Failed to deserialize {0} to object of type {1}", text, typeof(T).CodeName());
        }
    }

    public T? DeserializeString<T>(string text) => JsonConvert.DeserializeObject<T>(text, _settings);

    public T? Deserialize<T>(JToken token) => token.ToObject<T>(TokenSerializer);

    /// <summary>Reads tokens and plain values; no type names.</summary>
    public object? Deserialize(byte[] data) => JsonConvert.DeserializeObject(_encoding.GetString(data));

    /// <summary>
    /// Changes an existing object in place: members missing from the JSON keep their values. With
    /// the library's default settings, an existing list is added to, not replaced.
    /// </summary>
    public void Populate(string text, object obj) => JsonConvert.PopulateObject(text, obj, _settings);

    public void Populate(JToken token, object obj)
    {
        // Reads straight from the token, without turning it into text first.
        using var reader = token.CreateReader();
        TokenSerializer.Populate(reader, obj);
    }
}
