using System.Collections;
using Engine;
using Game.Match;

namespace Client.Views;

/// <summary>How a shot kicks the camera up, and how the camera settles back to where it was.</summary>
public class RecoilSettings
{
    /// <summary>Degrees to add in a frame, over the progress of the kick. The whole kick is the sum of the samples.</summary>
    public Curve RecoilBehaviour { get; init; } = new();

    public float RecoilTime { get; init; } = 0.1f;

    public float StabilizationTime { get; init; } = 0.1f;

    /// <summary>True if a zoomed view is kicked less, so that the kick looks the same on the screen.</summary>
    public bool ZoomCompensation { get; init; }

    /// <summary>The routine of one kick. Kicks overlap freely; each takes back exactly what it has added.</summary>
    public IEnumerator Kick(CameraController camera)
    {
        var kicked = 0f;
        for (var timer = RecoilTime; ; )
        {
            timer -= camera.World.FrameTime;
            var amount = RecoilBehaviour.At(Progress(timer, RecoilTime)) * (ZoomCompensation ? camera.ZoomFactor : 1);
            camera.Rotate(0, amount);
            kicked += amount;
            if (timer < 0)
                break;
            yield return null;
        }
        var returned = 0f;
        for (var timer = StabilizationTime; ; )
        {
            timer -= camera.World.FrameTime;
            var target = kicked * Progress(timer, StabilizationTime);
            camera.Rotate(0, returned - target);
            returned = target;
            if (timer <= 0)
                break;
            yield return null;
        }
    }

    static float Progress(float left, float seconds) => left <= 0 ? 1 : 1 - left / seconds;
}
