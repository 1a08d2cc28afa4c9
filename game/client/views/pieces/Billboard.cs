/*
 * Turns towards the target's current position each frame; without an existing target the last
 * rotation stays.
 */
namespace Game.Views;

/// <summary>Keeps its object facing a target.</summary>
public class Billboard : Component
{
    Transform? _target;

    public void SetTarget(Transform? target) => _target = target;

    protected override void Frame()
    {
        if (_target.Exists())
            Transform.LookAt(_target.Position);
    }
}
