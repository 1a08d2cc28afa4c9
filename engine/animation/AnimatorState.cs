namespace Engine;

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
            blend.XIndex = layer.Graph.FindOrAdd(x, ParameterKind.Float);
        if (blend?.Y is { } y)
            blend.YIndex = layer.Graph.FindOrAdd(y, ParameterKind.Float);
    }

    internal AnimatorLayer Layer { get; }

    internal ClipBlend? Blend { get; }

    internal bool Loops { get; }

    internal List<AnimatorTransition> Transitions { get; } = [];

    internal List<StateHook> Hooks { get; } = [];

    /// <summary>The state's name in the graph.</summary>
    public string Name { get; }

    /// <summary>Adds a transition to another state or to this one. The first transition whose conditions hold is taken.</summary>
    public AnimatorTransition To(AnimatorState next, float blendSeconds = 0.1f)
    {
        var transition = new AnimatorTransition(Layer.Graph, next, blendSeconds);
        Transitions.Add(transition);
        return transition;
    }

    /// <summary>Adds a hook that is called when this state is entered, updated and left.</summary>
    public AnimatorState Hook(StateHook hook)
    {
        Hooks.Add(hook);
        return this;
    }
}
