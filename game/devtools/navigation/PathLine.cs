/*
 * Lets ButtonTest and TestAiBehaviour draw paths alike: Add creates a line once, and Show
 * overwrites its points at every call.
 */
namespace Game.DevTools;

/// <summary>Draws paths in red, slightly above the ground.</summary>
static class PathLine
{
    public static LineRenderer Add(SceneObject under) =>
        under
            .AddChild("Way")
            .Add<LineRenderer>(line =>
            {
                line.StartWidth = 0.08f;
                line.EndWidth = 0.08f;
                line.StartColor = line.EndColor = Color.Hex("#E02020");
            });

    public static void Show(LineRenderer line, NavPath path)
    {
        // The count is set first because the loop runs up to it; an empty path leaves no points.
        line.Count = path.Corners.Length;
        for (var i = 0; i < line.Count; i++)
            line[i] = path.Corners[i] + System.Numerics.Vector3.UnitY * 0.1f;
    }
}
