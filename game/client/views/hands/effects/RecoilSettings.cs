namespace Client.Views;

/// <summary>How a shot kicks the camera up, and how the camera settles back to where it was.</summary>
public class RecoilSettings
{
    /// <summary>Degrees that the view has risen, over the progress of the kick from 0 to 1.</summary>
    public Curve RecoilBehaviour { get; init; } = new();

    public float RecoilTime { get; init; } = 0.1f;

    public float StabilizationTime { get; init; } = 0.1f;

    /// <summary>True if a zoomed view is kicked less, so that the kick looks the same on the screen.</summary>
    public bool ZoomCompensation { get; init; }

    /// <summary>The routine of one kick. Kicks overlap freely; each takes back exactly what it has added.</summary>
    public IEnumerator Kick(CameraController camera)
    {
        var rise = 0f;
        var kicked = 0f;
        var lift = 0f;
        for (var left = RecoilTime + StabilizationTime; left > 0; )
        {
            left -= camera.World.FrameTime;
            var newRise = RecoilBehaviour.At(1 - (left - StabilizationTime) / RecoilTime);
            // The zoom may change during the kick, and must not make the view jump.
            kicked += (newRise - rise) * (ZoomCompensation ? camera.ZoomFactor : 1);
            rise = newRise;
            var newLift = kicked * Math.Clamp(left / StabilizationTime, 0, 1);
            camera.Lift(newLift - lift);
            lift = newLift;
            yield return null;
        }
    }
}
