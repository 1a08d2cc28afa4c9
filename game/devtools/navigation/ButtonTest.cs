namespace Game.DevTools;

/// <summary>Buttons that bake a navigation mesh at run time, search paths on it and align one part with another.</summary>
public sealed class ButtonTest : Component
{
    readonly NavPath _path = new();
    LineRenderer _line = null!;

    /// <summary>The connector that this object is joined to.</summary>
    public Transform? Connector { get; set; }

    /// <summary>The point of this object that meets the connector.</summary>
    public Transform? InnerConnector { get; set; }

    /// <summary>A separate helper transform used to turn and move this object.</summary>
    public Transform? HelpTransform { get; set; }

    /// <summary>The root of the colliders that the navigation mesh is baked from.</summary>
    public SceneObject? CollectSourcesRoot { get; set; }

    public Transform? StartPoint { get; set; }

    public Transform? EndPoint { get; set; }

    public int IncludedLayerMask { get; set; } = Layers.All;

    /// <summary>True once the last requested bake has finished.</summary>
    public bool IsBuilt { get; private set; }

    protected override void Woken() => _line = PathLine.Add(Object);

    /// <summary>Bakes a new navigation mesh and discards the old one.</summary>
    public async void BuildNavigationMesh()
    {
        if (CollectSourcesRoot is not { } root)
            return;
        IsBuilt = false;
        var known = new List<WalkableArea>();
        World.FindAll(known);
        foreach (var old in known)
            old.Destroy();
        var area = root.Add<WalkableArea>();
        area.Layers = IncludedLayerMask;
        try
        {
            await area.Bake();
            IsBuilt = true;
        }
        catch (Exception error)
        {
            World.Host.Console.Exception(error, this);
        }
    }

    /// <summary>Moves and turns the own object so that its connector lies on the other one.</summary>
    public void TestRotation()
    {
        if (Connector is not { } connector || InnerConnector is not { } inner || HelpTransform is not { } help)
            return;
        Transform.Rotation = help.Rotation = Quaternion.Identity;
        help.Position = inner.Position;
        Transform.SetParent(help);
        help.Set(connector.Position, connector.Rotation);
        Transform.SetParent(null);
    }

    public void TestPath()
    {
        if (StartPoint is not { } start || EndPoint is not { } end)
            return;
        World.Host.Console.Error(
            World.Navigation.FindPath(start.Position, end.Position, _path) ? $"Find path corners: {_path.Corners.Length}" : "Not found path"
        );
        PathLine.Show(_line, _path);
    }
}
