/*
 * Ties a grenade's view to its model: InterpolationGrenadeData, built from the model, reports
 * positions that move the transform, and the model's state decides what is seen. CustomInit
 * registers the interpolation and CustomUninit stops it by the ID kept in between.
 */
namespace Client.Views;

/// <summary>A thrown grenade: it follows the interpolated position and explodes.</summary>
public class ClientGrenadeProjectile : ClientControllerEntity<ModelGrenadeProjectile, DefinitionGrenade>
{
    [Inject]
    readonly ManagerInterpolation _managerInterpolation = null!;

    [Inject]
    readonly ExplosionLight _light = null!;

    ID? _interpolationBehaviourId;

    /// <summary>Plays together with the emitters below it.</summary>
    public ParticleEmitter Explosion { get; set; } = null!;

    /// <summary>What is seen until it explodes.</summary>
    public Transform Body { get; set; } = null!;

    public void ChangePosition(Vector3 position) => Transform.Position = position;

    protected override void CustomInit()
    {
        base.CustomInit();
        // Places the view at the model's position now, without waiting for the first interpolated
        // one.
        ChangePosition(Model.Position.Value.Value);
        var entity = new InterpolationGrenadeData(Model);
        entity.OnInterpolatePosition += ChangePosition;
        _interpolationBehaviourId = _managerInterpolation.RegisterInterpolationEntity(entity);
        SubscribeAggregator.Follow(Model.State.Value, HandleChangeState);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        if (_interpolationBehaviourId is { } id)
            _managerInterpolation.StopInterpolateEntity(id);
        _interpolationBehaviourId = null;
    }

    /// <summary>
    /// The body shows only in the Normal state. Of two grenades destroyed 0.5 s apart, both play
    /// their particles, but ExplosionLight skips the second flare.
    /// </summary>
    void HandleChangeState(DestroyableState state)
    {
        Body.Object.Active = state == DestroyableState.Normal;
        if (state != DestroyableState.Destroyed)
            return;
        Explosion.Play();
        _light.Flare(Transform.Position);
    }
}
