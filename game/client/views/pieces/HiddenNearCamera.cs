namespace Client.Views;

/// <summary>Hides a character and its weapon while a camera is inside it. Its shadow stays.</summary>
public sealed class HiddenNearCamera : Component
{
    const float Radius = 0.65f;

    readonly List<Renderer> _renderers = [];
    readonly List<(Renderer Renderer, float DrawDistance)> _hidden = [];

    public Transform Head { get; set; } = null!;

    protected override void Late()
    {
        // The weapon may have changed since the last frame.
        Show();
        foreach (var camera in World.Visuals.Cameras)
        {
            if ((camera.Layers & Layers.Of(Object.Layer)) == 0 || Vector3.Distance(camera.Transform.Position, Head.Position) > Radius)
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
