/*
 * Keeps an item's parameters by key; adding a key twice throws, and reading casts without
 * converting.
 */
namespace Game.Match;

public class InventoryDescription(string id) : IInventoryDescription
{
    readonly Dictionary<string, object?> _dictionary = [];

    public string Id { get; } = id;

    public void Add(string key, object? value) => _dictionary.Add(key, value);

    public T Get<T>(string key) => (T)_dictionary[key]!;
}
