namespace Engine;

/// <summary>
/// The states and transitions of an animator. It is built once and shared by any number of animators; parameters are declared by using
/// them.
/// </summary>
public sealed class AnimatorGraph
{
    readonly Dictionary<string, int> _places = [];

    internal List<AnimatorLayer> Layers { get; } = [];

    internal List<(string Name, ParameterKind Kind)> Parameters { get; } = [];

    /// <summary>
    /// Adds a layer above the earlier ones, optionally masked to the named bone and its descendants. Its first state is the default.
    /// </summary>
    public AnimatorLayer AddLayer(string name, string? below = null)
    {
        var layer = new AnimatorLayer(this, name, below);
        Layers.Add(layer);
        return layer;
    }

    /// <summary>Adds a parameter that no transition or blend names, such as one that only a state hook reads.</summary>
    public void Declare(string name, ParameterKind kind) => FindOrAdd(name, kind);

    internal int Find(string name, ParameterKind kind) =>
        _places.TryGetValue(name, out var place) && Parameters[place].Kind == kind ? place : -1;

    internal int FindOrAdd(string name, ParameterKind kind)
    {
        if (!_places.TryGetValue(name, out var place))
        {
            place = Parameters.Count;
            _places.Add(name, place);
            Parameters.Add((name, kind));
        }
        if (Parameters[place].Kind != kind)
            throw new InvalidOperationException(
                $"The animator's parameter \"{name}\" can't be {kind} here and {Parameters[place].Kind} there."
            );
        return place;
    }
}

/// <summary>The value type of an animator parameter.</summary>
public enum ParameterKind
{
    /// <summary>True or false.</summary>
    Bool,

    /// <summary>A whole number.</summary>
    Int,

    /// <summary>A floating-point value.</summary>
    Float,

    /// <summary>A flag that the transition which takes it clears.</summary>
    Trigger,
}
