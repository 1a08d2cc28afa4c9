using System.Numerics;

namespace Engine;

/// <summary>
/// Puts the camera on its object where the live <see cref="VirtualCamera"/> is, in the late part of each step, after camera rigs.
/// While it is disabled the camera is the game's to place.
/// </summary>
public sealed class CameraBrain : Component
{
    VirtualCamera? _live;
    (Vector3 Position, float FieldOfView) _from;
    float _blended = 1;
    bool _hasLooked;

    /// <summary>Seconds that the camera takes from one virtual camera to the next. The very first time it jumps.</summary>
    public float BlendSeconds { get; set; } = 1;

    /// <summary>The virtual camera that it follows, or null.</summary>
    public VirtualCamera? Live => _live.Exists() ? _live : null;

    /// <inheritdoc/>
    protected internal override int Order => 5;

    /// <summary>The next blend starts from wherever the camera is now.</summary>
    protected internal override void Enabled() => _live = null;

    /// <inheritdoc/>
    protected internal override void Late()
    {
        if (World.Visuals.LiveVirtualCamera is not { } live || Object.Get<Camera>() is not { } camera)
            return;
        if (live != _live)
        {
            _blended = _hasLooked ? 0 : 1;
            _hasLooked = true;
            _from = (Transform.Position, camera.FieldOfView);
            _live = live;
        }
        var fieldOfView = live.Aim(camera.ScreenSize.X / camera.ScreenSize.Y);
        var done = Ease(_blended);
        _blended = BlendSeconds > 0 ? Math.Min(1, _blended + World.FrameTime / BlendSeconds) : 1;
        var part = Ease(_blended);
        // The rest of the way from the current rotation: from the first one, the shorter way to a moving target could change sides.
        var turn = done < 1 ? (part - done) / (1 - done) : 1;
        Transform.Set(
            Vector3.Lerp(_from.Position, live.Transform.Position, part),
            Rotations.Slerp(Transform.Rotation, live.Transform.Rotation, turn)
        );
        camera.FieldOfView = _from.FieldOfView + (fieldOfView - _from.FieldOfView) * part;

        static float Ease(float blended) => blended * blended * (3 - 2 * blended);
    }
}
