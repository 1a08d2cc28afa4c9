namespace ApplicationSystems;

/// <summary>The number of an entity in a battle, unique among its kind.</summary>
public readonly record struct ID(ushort Value) : IComparable
{
    public static ID Default => default;

    public int CompareTo(object? other) => Value.CompareTo(((ID)other!).Value);

    public override int GetHashCode() => Value;

    public override string ToString() => Value.ToString();
}

/// <summary>A model identified by an id.</summary>
public interface IModel
{
    ID ID { get; }
}
