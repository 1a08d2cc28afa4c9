namespace Client.Views;

/// <summary>
/// The light that explosions throw on what is around them. However many there are, it flares up at most once a second, because frequent
/// flashes can cause epileptic seizures.
/// </summary>
public sealed class ExplosionLight(World world) : IInitializable, IDisposable
{
    const float Brightness = 3;
    const float FadingSeconds = 0.4f;
    const float SecondsBetween = 1;

    Light _light = null!;
    double _nextFlare;

    public void Initialize() =>
        _light = world
            .Create("ExplosionLight")
            .Add<Light>(light =>
            {
                light.Color = Color.Hex("#FFB060");
                light.Range = 9;
                light.Intensity = 0;
            });

    public void Dispose() => _light.Object.Destroy();

    /// <summary>Lights up the surroundings of a place on the ground, unless an explosion has just done so.</summary>
    public void Flare(Vector3 place)
    {
        if (world.GameTime < _nextFlare)
            return;
        _nextFlare = world.GameTime + SecondsBetween;
        _light.Transform.Position = place + Vector3.UnitY;
        world.Tween(_light, Brightness, 0, FadingSeconds, intensity => _light.Intensity = intensity);
    }
}
