namespace Client.Views;

/// <summary>Hides an object, and what it holds, while it would fill the picture of a camera. Its shadow stays.</summary>
public sealed class HiddenNearCamera : Component
{
    readonly List<Renderer> _renderers = [];
    readonly List<(Renderer Renderer, float DrawDistance)> _hidden = [];

    public Transform Center { get; set; } = null!;

    /// <summary>The distance from the centre at which a camera begins to see it.</summary>
    public float Radius { get; set; }

    protected override void Late()
    {
        // A character's weapon may have changed since the last frame.
        Show();
        foreach (var camera in World.Visuals.Cameras)
        {
            if ((camera.Layers & Layers.Of(Object.Layer)) == 0 || Vector3.Distance(camera.Transform.Position, Center.Position) > Radius)
                continue;
            Hide();
            return;
        }
    }

    protected override void Disabled() => Show();

    void Hide()
    {
        Object.GetAllBelow(_renderers);
        foreach (var renderer in _renderers)
        {
            _hidden.Add((renderer, renderer.DrawDistance));
            renderer.DrawDistance = float.NegativeInfinity;
        }
        _renderers.Clear();
    }

    void Show()
    {
        foreach (var (renderer, drawDistance) in _hidden)
            renderer.DrawDistance = drawDistance;
        _hidden.Clear();
    }
}
