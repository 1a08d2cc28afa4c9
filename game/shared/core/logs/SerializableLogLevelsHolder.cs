/*
 * Holds a lowest level for each tag, which GetData and SetData turn into bytes and back through
 * the given serializer.
 */
using Core.Serialization;

namespace Core.Logging;

/// <summary>Serialisable log levels by tag; the default level is 0.</summary>
public class SerializableLogLevelsHolder : ILogLevelsHolder
{
    readonly ISerializer _serializer;
    Dictionary<string, int> _levels = [];

    public SerializableLogLevelsHolder(ISerializer serializer)
    {
        ArgumentNullException.ThrowIfNull(serializer);
        _serializer = serializer;
    }

    /// <summary>
    /// A tag that was never set gets 0, so no named level is filtered out for it.
    /// </summary>
    public int GetLogLevel(string tag) => _levels.GetValueOrDefault(tag);

    public void SetLogLevel(string tag, int level) => _levels[tag] = level;

    public IEnumerable<string> GetTags() => _levels.Keys;

    public byte[] GetData()
    {
        try
        {
            return _serializer.Serialize(_levels);
        }
        catch (Exception error)
        {
            throw new SerializationException(error, "Serialization failed");
        }
    }

    public void SetData(byte[] data)
    {
        try
        {
            // Replaces all levels instead of merging them. A null result clears them, while a
            // failure leaves the earlier ones in place.
            _levels = _serializer.Deserialize<Dictionary<string, int>>(data) ?? [];
        }
        catch (Exception error)
        {
            throw new SerializationException(error, "Deserialization failed");
        }
    }
}
