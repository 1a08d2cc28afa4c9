using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>A persistent key-value store of numbers and strings. Each change is saved at once.</summary>
public sealed class Preferences
{
    static readonly JsonDocumentOptions _strict = new() { AllowDuplicateProperties = false };

    /// <summary>Leaves a merged text as its owner writes it, who would otherwise store it anew at the next start.</summary>
    static readonly JsonSerializerOptions _plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly string? _file;
    readonly JsonObject _values = [];

    /// <summary>What was stored under each key before the changes that are not in the file yet.</summary>
    readonly Dictionary<string, JsonNode?> _unsaved = [];
    readonly MessageConsole _console;

    /// <summary>Loads the preferences of a folder; null keeps them in memory. A damaged file is reported and put aside.</summary>
    public Preferences(string? folder, MessageConsole console)
    {
        _console = console;
        if (folder is null)
            return;
        _file = Path.Combine(folder, "preferences.json");
        try
        {
            _values = Read(_file);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            File.Move(_file, _file + ".unreadable", overwrite: true);
            console.Warning(
                $"{_file} can't be read, so the preferences are reset. Correct {_file}.unreadable and rename it to get the old ones back. {error.Message}"
            );
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            console.Warning(
                $"{_file} can't be read, so preferences last only until the program ends. Check its access rights. {error.Message}"
            );
            // The file may be whole, so the next change must not replace it.
            _file = null;
        }
    }

    /// <summary>Whether something is stored under a key.</summary>
    public bool Has(string key) => _values.ContainsKey(key);

    /// <summary>The stored number, or what is given if there is none.</summary>
    public int Get(string key, int otherwise) =>
        _values[key] is JsonValue value && value.TryGetValue<int>(out var stored) ? stored : otherwise;

    /// <summary>The stored text, or what is given if there is none.</summary>
    public string Get(string key, string otherwise) =>
        _values[key] is JsonValue value && value.TryGetValue<string>(out var stored) ? stored : otherwise;

    /// <summary>Stores a number.</summary>
    public void Set(string key, int value) => Store(key, value);

    /// <summary>Stores a text.</summary>
    public void Set(string key, string value) => Store(key, value);

    void Store(string key, JsonNode value)
    {
        var old = _values[key];
        if (old is not null && JsonNode.DeepEquals(old, value))
            return;
        _values[key] = value;
        if (_file is null)
            return;
        _unsaved.TryAdd(key, old);
        try
        {
            StoredFile.Write(_file, JsonSerializer.SerializeToUtf8Bytes(AddUnsaved(_file)));
            _unsaved.Clear();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _console.Warning(
                $"{_file} can't be written, so this change lasts only until the program ends. Free some disk space or check the folder's permissions. {error.Message}"
            );
        }
    }

    /// <summary>What to write: another window of the same player may have stored something else meanwhile, and that stays.</summary>
    JsonObject AddUnsaved(string file)
    {
        try
        {
            if (Read(file) is { Count: > 0 } stored)
            {
                foreach (var (key, old) in _unsaved)
                    stored[key] = Merge(old, _values[key]!, stored[key]);
                return stored;
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            // The file has been damaged since the start.
        }
        return _values;
    }

    /// <summary>
    /// A text may hold several settings as a JSON object. If another window has changed it too, only those that were changed here replace
    /// the stored ones.
    /// </summary>
    static JsonNode Merge(JsonNode? old, JsonNode changed, JsonNode? stored)
    {
        if (
            JsonNode.DeepEquals(old, stored)
            || ParseObject(old) is not { } before
            || ParseObject(changed) is not { } after
            || ParseObject(stored) is not { } merged
        )
            return changed.DeepClone();
        CopyChanges(before, after, merged);
        return merged.ToJsonString(_plain);
    }

    static void CopyChanges(JsonObject before, JsonObject after, JsonObject to)
    {
        foreach (var (name, value) in after)
            if (value is JsonObject inner && before[name] is JsonObject innerBefore && to[name] is JsonObject innerTo)
                CopyChanges(innerBefore, inner, innerTo);
            else if (!JsonNode.DeepEquals(value, before[name]))
                to[name] = value?.DeepClone();
    }

    static JsonObject? ParseObject(JsonNode? text)
    {
        try
        {
            return text?.GetValueKind() == JsonValueKind.String
                ? JsonNode.Parse(text.GetValue<string>(), null, _strict) as JsonObject
                : null;
        }
        catch (JsonException)
        {
            // Most texts are plain ones.
            return null;
        }
    }

    static JsonObject Read(string file) =>
        File.Exists(file) ? JsonNode.Parse(File.ReadAllBytes(file), null, _strict)?.AsObject() ?? [] : [];
}
