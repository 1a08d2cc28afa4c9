/*
 * Plays all listed emitters when the weapon starts firing and stops them when it ends, so the
 * emitters' own settings, not the shot interval, pace the particles.
 */
namespace Client.Views;

/// <summary>Emits particles while an automatic weapon fires.</summary>
public class ComponentParticlesForFastShootingViewMyWeapon : AbstractComponentViewMyWeapon
{
    public ParticleEmitter[] Particles { get; set; } = [];

    protected override void CustomInit() => SubscribeAggregator.Follow(ViewMyWeapon.IsShooting, ChangeShooting);

    void ChangeShooting(bool isShooting)
    {
        foreach (var emitter in Particles)
            if (isShooting)
                emitter.Play();
            else
                emitter.Stop();
    }
}
