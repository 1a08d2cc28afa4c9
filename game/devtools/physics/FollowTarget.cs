using Engine;

namespace Game.DevTools;

/// <summary>Goes and turns with another object.</summary>
public sealed class FollowTarget : Component
{
    public Transform? Target { get; set; }

    protected override void Frame()
    {
        if (Target is { } target && target.Exists())
            Transform.Set(target.Position, target.Rotation);
    }
}
