namespace Game.DevTools;

/// <summary>Copies the position and rotation of another object.</summary>
public sealed class FollowTarget : Component
{
    public Transform? Target { get; set; }

    protected override void Frame()
    {
        if (Target is { } target && target.Exists())
            Transform.Set(target.Position, target.Rotation);
    }
}
