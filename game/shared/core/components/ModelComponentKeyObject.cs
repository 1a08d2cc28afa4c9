/*
 * Publishes one key with its value; Set stores everything before it raises OnChange, so listeners
 * read the new pair.
 */
namespace Game.Core;

public class ModelComponentKeyObject : ModelComponentBase
{
    public string? Key { get; private set; }
    public object? Value { get; private set; }
    /// <summary>
    /// True from the first Set on, even if the value was null.
    /// </summary>
    public bool ExistValue { get; private set; }
    public GameEvent<GameEventArgs> OnChange { get; } = new();

    public void Set(string key, object? value)
    {
        ExistValue = true;
        Key = key;
        Value = value;
        OnChange.Dispatch(this, GameEventArgs.Empty);
    }
}
