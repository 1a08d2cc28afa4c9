namespace Game.DevTools;

/// <summary>Takes a camera that can be turned about a point along with somebody who walks.</summary>
sealed class ChaseCamera : Component
{
    const float Softness = 0.08f;

    static readonly Vector3 _head = new(0, 1.4f, 0);

    public Transform Target { get; set; } = null!;

    protected override void Late()
    {
        var orbit = Object.Get<OrbitCamera>()!;
        var way = (Target.Position + _head - orbit.Middle) * (1 - MathF.Exp(-World.FrameTime / Softness));
        orbit.Middle += way;
        Transform.Position += way;
    }
}
