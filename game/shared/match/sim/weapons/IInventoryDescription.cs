namespace Game.Match;

/// <summary>One thing that a character is given, with what makes this piece special.</summary>
public interface IInventoryDescription
{
    /// <summary>The definition of the item.</summary>
    string Id { get; }

    /// <summary>Fails if there is no such value, or one of another type.</summary>
    T Get<T>(string key);
}
