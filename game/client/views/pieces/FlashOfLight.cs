namespace Client.Views;

/// <summary>A light that flares up when an effect begins to play, and fades.</summary>
public sealed class FlashOfLight : Component
{
    const float Seconds = 0.4f;

    float _left;
    bool _wasPlaying;

    public ParticleEmitter Effect { get; set; } = null!;

    public Light Light { get; set; } = null!;

    /// <summary>How bright the light is at first.</summary>
    public float Intensity { get; set; } = 1;

    protected override void Frame()
    {
        var isPlaying = Effect.IsPlaying;
        _left = isPlaying && !_wasPlaying ? Seconds : Math.Max(0, _left - World.FrameTime);
        _wasPlaying = isPlaying;
        var share = _left / Seconds;
        Light.Intensity = Intensity * share * share;
        Light.IsEnabled = share > 0;
    }
}
