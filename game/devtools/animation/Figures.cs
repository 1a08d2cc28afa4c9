using Engine;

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
        var held = Find(figure.Transform, pivot).Object.AddChild(view);
        figure.World.Resources.Load<Model>(weapon)?.Furnish(held, view);
        // During a reload the magazine follows the left hand.
        if (Search(figure.Transform, "PivotMagazine") is { } hand && Search(held.Transform, "Magazine") is { } magazine)
            magazine.SetParent(hand, keepWorld: false);
        return held;
    }

    /// <summary>Gives a figure's parts of one material another colour.</summary>
    public static void Paint(Animator figure, string material, Color color)
    {
        var parts = new List<Renderer>();
        figure.Object.GetAllBelow(parts);
        foreach (var part in parts)
            part.Materials = [.. part.Materials.Select(old => old.Name == material ? Painted(old) : old)];

        Material Painted(Material old)
        {
            var painted = old.Copy();
            painted.Color = color;
            return painted;
        }
    }

    /// <summary>Finds an object by name at or below a transform.</summary>
    public static Transform Find(Transform at, string name) =>
        Search(at, name) ?? throw new KeyNotFoundException($"{at.Object.Name} has no \"{name}\".");

    static Transform? Search(Transform at, string name) =>
        at.Object.Name == name ? at : at.Children.Select(child => Search(child, name)).FirstOrDefault(found => found is not null);
}
