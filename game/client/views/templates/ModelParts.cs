namespace Client.Views;

/// <summary>Finds and colours the parts of loaded models.</summary>
public static class ModelParts
{
    /// <summary>Fails with the path if there is no such resource.</summary>
    public static T Require<T>(this Resources resources, string path)
        where T : class => resources.Load<T>(path) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} \"{path}\".");

    /// <summary>The transform and all below it, parents first.</summary>
    public static IEnumerable<Transform> SelfAndBelow(this Transform top) => top.Children.SelectMany(SelfAndBelow).Prepend(top);

    /// <summary>The first object of a name at or below another, or null.</summary>
    public static Transform? FindPart(this Transform top, string name)
    {
        if (top.Object.Name == name)
            return top;
        for (var i = 0; i < top.Children.Count; i++)
            if (top.Children[i].FindPart(name) is { } found)
                return found;
        return null;
    }

    public static Transform GetPart(this Transform top, string name) =>
        top.FindPart(name) ?? throw new KeyNotFoundException($"{top.Object.Name} has no \"{name}\".");

    /// <summary>Puts an object exactly on a parent: no offset, no turn, full size.</summary>
    public static void Attach(this Transform child, Transform parent)
    {
        child.SetParent(parent, keepWorld: false);
        child.LocalPosition = Vector3.Zero;
        child.LocalRotation = Quaternion.Identity;
        child.LocalScale = Vector3.One;
    }

    /// <summary>Gives the parts that are drawn with a named material a copy of it in another colour, and a share of glow in it.</summary>
    public static void Paint(this Renderer renderer, string material, Color color, float glow = 0)
    {
        if (renderer.Materials.Any(old => old.Name == material))
            renderer.Materials = [.. renderer.Materials.Select(old => old.Name == material ? old.Colored(color, glow) : old)];
    }

    /// <summary>Paints everything at and below an object.</summary>
    public static void Paint(this SceneObject top, string material, Color color, float glow = 0)
    {
        var renderers = new List<Renderer>();
        top.GetAllBelow(renderers, alsoInactive: true);
        foreach (var renderer in renderers)
            renderer.Paint(material, color, glow);
    }

    public static void SetActive(this SceneObject[] objects, bool isActive)
    {
        foreach (var one in objects)
            one.Active = isActive;
    }

    public static void SetEnabled(this Renderer[] renderers, bool isEnabled)
    {
        foreach (var renderer in renderers)
            renderer.IsEnabled = isEnabled;
    }

    /// <summary>A copy in another colour, with a share of glow in that colour.</summary>
    public static Material Colored(this Material material, Color color, float glow = 0)
    {
        var copy = material.Copy();
        copy.Color = color.Fade(material.Color.A);
        if (glow > 0)
            copy.Set("_Emission", Color.Lerp(Color.Black, color, glow));
        return copy;
    }
}
