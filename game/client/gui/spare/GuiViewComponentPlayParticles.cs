/*
 * Plays each emitter in ParticleSystems when the model's event is raised, reading the list at that
 * moment.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentPlayParticles : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public IReadOnlyList<ParticleEmitter> ParticleSystems { get; set; } = [];

    protected override void CustomInit() =>
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                foreach (var emitter in ParticleSystems)
                    emitter.Play();
            }
        );
}
