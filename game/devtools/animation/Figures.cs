using Client.Views;

namespace Game.DevTools;

/// <summary>Models with bones for developer scenes.</summary>
static class Figures
{
    /// <summary>An object of a model with an animator that knows all of the model's clips.</summary>
    public static Animator Add(SceneObject under, string model, string view, AnimatorGraph graph)
    {
        var loaded = under.World.Resources.Load<Model>(model) ?? throw new FileNotFoundException($"There is no model \"{model}\".");
        var figure = under.AddChild(view);
        loaded.Furnish(figure, view);
        return figure.Add<Animator>(animator =>
        {
            animator.Graph = graph;
            animator.Clips = loaded.Clips;
        });
    }

    /// <summary>Puts a weapon into a hand.</summary>
    public static SceneObject Arm(Animator figure, string pivot, string weapon, string view)
    {
        var held = figure.Transform.GetPart(pivot).Object.AddChild(view);
        figure.World.Resources.Load<Model>(weapon)?.Furnish(held, view);
        // During a reload the magazine follows the left hand.
        if (figure.Transform.FindPart("PivotMagazine") is { } hand && held.Transform.FindPart("Magazine") is { } magazine)
            magazine.SetParent(hand, keepWorld: false);
        return held;
    }
}
