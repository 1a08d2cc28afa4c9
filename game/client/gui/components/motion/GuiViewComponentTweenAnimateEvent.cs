/*
 * Sets the target to a start scale on each event and tweens it back to normal size, by default
 * from 2 to 1 in 0.2 seconds.
 */
namespace EngineCore.GuiSystem;

/// <summary>Plays a scale punch when the model's event is raised.</summary>
public class GuiViewComponentTweenAnimateEvent : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public SceneObject Target { get; set; } = null!;

    public float Duration { get; set; } = 0.2f;

    public Vector3 FromScale { get; set; } = new(2);

    public EaseType Ease { get; set; } = EaseType.QuadOut;

    protected override void CustomInit()
    {
        Target.Transform.LocalScale = Vector3.One;
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                // An older tween would compete with the new one for the same scale. Unbinding only
                // stops the tween; the next binding restores the size.
                World.KillTweens(Target.Transform);
                Target.Transform.LocalScale = FromScale;
                Target.Transform.TweenScale(Vector3.One, Duration).Ease(Ease);
            }
        );
    }

    protected override void CustomUninit() => World.KillTweens(Target.Transform);
}
