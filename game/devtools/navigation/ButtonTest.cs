using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>Walkable ground made while the game runs, ways over it, and one part aligned with another, each at the press of a button.</summary>
public sealed class ButtonTest : Component
{
    readonly NavPath _path = new();
    LineRenderer _line = null!;

    /// <summary>What the own object is to be joined to.</summary>
    public Transform? Connector { get; set; }

    /// <summary>The point of the own object that meets the connector.</summary>
    public Transform? InnerConnector { get; set; }

    /// <summary>What turns and moves the own object; stands by itself.</summary>
    public Transform? HelpTransform { get; set; }

    /// <summary>The colliders below it are the ground.</summary>
    public SceneObject? CollectSourcesRoot { get; set; }

    public Transform? StartPoint { get; set; }

    public Transform? EndPoint { get; set; }

    public int IncludedLayerMask { get; set; } = Layers.All;

    /// <summary>True once the ground asked for last is ready.</summary>
    public bool IsBuilt { get; private set; }

    protected override void Woken() => _line = PathLine.Add(Object);

    /// <summary>Makes the ground anew; what there was before goes.</summary>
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
