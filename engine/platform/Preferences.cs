using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>A persistent key-value store of numbers and strings. Each change is saved at once.</summary>
public sealed class Preferences
{
    readonly string? _file;
    readonly JsonObject _values = [];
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
            _values = File.Exists(_file)
                ? JsonNode.Parse(File.ReadAllBytes(_file), null, new() { AllowDuplicateProperties = false })?.AsObject() ?? []
                : [];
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
        if (_values[key] is { } old && JsonNode.DeepEquals(old, value))
            return;
        _values[key] = value;
        if (_file is null)
            return;
        try
        {
            StoredFile.Write(_file, JsonSerializer.SerializeToUtf8Bytes(_values));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _console.Warning(
                $"{_file} can't be written, so this change lasts only until the program ends. Free some disk space or check the folder's permissions. {error.Message}"
            );
        }
    }
}
