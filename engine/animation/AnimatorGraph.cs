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
            throw new InvalidOperationException($"The animator's parameter \"{name}\" can't be {kind} here and {Parameters[place].Kind} there.");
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

/// <summary>Some states of which one at a time plays.</summary>
public sealed class AnimatorLayer
{
    internal AnimatorLayer(AnimatorGraph graph, string name, string? below)
    {
        Graph = graph;
        Name = name;
        Below = below;
    }

    internal AnimatorGraph Graph { get; }

    internal string? Below { get; }

    internal List<AnimatorState> States { get; } = [];

    internal List<AnimatorTransition> FromAnywhere { get; } = [];

    /// <summary>The name by which its weight is set.</summary>
    public string Name { get; }

    /// <summary>A state that moves nothing: what the layers below do shows through.</summary>
    public AnimatorState AddState(string name) => Add(new AnimatorState(this, name, null, false));

    /// <summary>A state that plays a clip once and holds its end, or plays it over and over.</summary>
    public AnimatorState AddState(string name, string clip, bool loops = false) => Add(new AnimatorState(this, name, new ClipBlend().Add(0, clip), loops));

    /// <summary>A state that plays a mixture of clips over and over, in step with each other.</summary>
    public AnimatorState AddState(string name, ClipBlend blend) => Add(new AnimatorState(this, name, blend, true));

    AnimatorState Add(AnimatorState state)
    {
        States.Add(state);
        return state;
    }

    /// <summary>A way to a state from every other, looked at before their own. Into the state itself it leads only when a trigger calls for it.</summary>
    public AnimatorTransition FromAny(AnimatorState to, float blendSeconds = 0.1f)
    {
        var transition = new AnimatorTransition(Graph, to, blendSeconds);
        FromAnywhere.Add(transition);
        return transition;
    }
}

/// <summary>One thing that a layer can play.</summary>
public sealed class AnimatorState
{
    internal AnimatorState(AnimatorLayer layer, string name, ClipBlend? blend, bool loops)
    {
        Layer = layer;
        Name = name;
        Blend = blend;
        Loops = loops;
        if (blend?.X is { } x)
            blend.XPlace = layer.Graph.FindOrAdd(x, ParameterKind.Float);
        if (blend?.Y is { } y)
            blend.YPlace = layer.Graph.FindOrAdd(y, ParameterKind.Float);
    }

    internal AnimatorLayer Layer { get; }

    internal ClipBlend? Blend { get; }

    internal bool Loops { get; }

    internal List<AnimatorTransition> Ways { get; } = [];

    internal List<StateHook> Hooks { get; } = [];

    /// <summary>Its name in the graph.</summary>
    public string Name { get; }

    /// <summary>A way to another state, or anew into this one. Of several that are open the first one is taken.</summary>
    public AnimatorTransition To(AnimatorState next, float blendSeconds = 0.1f)
    {
        var transition = new AnimatorTransition(Layer.Graph, next, blendSeconds);
        Ways.Add(transition);
        return transition;
    }

    /// <summary>Lets somebody know when this state is entered, goes on and is left.</summary>
    public AnimatorState Hook(StateHook hook)
    {
        Hooks.Add(hook);
        return this;
    }
}

/// <summary>Hears about a state of an animator. One hook serves all animators of its graph, so it keeps nothing of them.</summary>
public abstract class StateHook
{
    /// <summary>The state begins.</summary>
    public virtual void Enter(Animator animator)
    {
    }

    /// <summary>The state goes on. The time is 1 at the end of its clip and rises on and on, in loops too.</summary>
    public virtual void Update(Animator animator, float normalizedTime)
    {
    }

    /// <summary>The layer goes on to another state, or anew into this one.</summary>
    public virtual void Exit(Animator animator)
    {
    }
}
