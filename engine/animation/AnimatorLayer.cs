namespace Engine;

/// <summary>A state machine within an animator graph.</summary>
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
    public AnimatorState AddState(string name, string clip, bool loops = false) =>
        Add(new AnimatorState(this, name, new ClipBlend().Add(0, clip), loops));

    /// <summary>A state that plays a mixture of clips over and over, in step with each other.</summary>
    public AnimatorState AddState(string name, ClipBlend blend) => Add(new AnimatorState(this, name, blend, true));

    AnimatorState Add(AnimatorState state)
    {
        States.Add(state);
        return state;
    }

    /// <summary>
    /// Adds an any-state transition, which has priority over a state's own. It re-enters the same state only on a trigger.
    /// </summary>
    public AnimatorTransition FromAny(AnimatorState to, float blendSeconds = 0.1f)
    {
        var transition = new AnimatorTransition(Graph, to, blendSeconds);
        FromAnywhere.Add(transition);
        return transition;
    }
}
