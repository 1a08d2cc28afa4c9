namespace Game.Match;

/// <summary>An item in a character's inventory, with parameters such as its level.</summary>
public interface IInventoryDescription
{
    /// <summary>The definition of the item.</summary>
    string Id { get; }

    /// <summary>Fails if there is no such value, or one of another type.</summary>
    T Get<T>(string key);
}
