namespace Engine;

/// <summary>
/// What an animator can play and when it goes from one thing to the next. Build it once, then any number of animators in any
/// number of worlds may use it. Parameters exist by being named in it.
/// </summary>
public sealed class AnimatorGraph
{
    readonly Dictionary<string, int> _places = [];

    internal List<AnimatorLayer> Layers { get; } = [];

    internal List<(string Name, ParameterKind Kind)> Parameters { get; } = [];

    /// <summary>
    /// A layer on top of those before it. With the name of an object given it moves only that and what is below, as an upper
    /// body does. Its first state is where it begins.
    /// </summary>
    public AnimatorLayer AddLayer(string name, string? below = null)
    {
        var layer = new AnimatorLayer(this, name, below);
        Layers.Add(layer);
        return layer;
    }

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

enum ParameterKind
{
    Bool,
    Int,
    Float,
    Trigger,
}
