namespace Client.Views;

/// <summary>Throws a hand grenade.</summary>
public class ClientLogicThrowGrenade : ClientLogicSlowShootingBase, IClientLogicCalculateTrajectoryThrowGrenade
{
    /// <summary>How much higher than the view the grenade is thrown, over the vertical part of the view's direction.</summary>
    public Curve BehaviourYDirectionFromYCamera { get; set; } = new(new CurveKey(0, 0));

    /// <summary>Where the grenade leaves the hand.</summary>
    public Transform ThrowPivot { get; set; } = null!;

    public ThrowData ThrowData
    {
        get
        {
            var forward = Eye.Forward;
            return new(
                ThrowPivot.Position,
                Vectors.Normalize(forward + Vector3.UnitY * BehaviourYDirectionFromYCamera.At(forward.Y)),
                forward * Vector3.Dot(forward, Hand.MovableComponent.MoveVelocity),
                Thrower.ThrowPower
            );
        }
    }

    DefinitionWeaponGrenadeHandThrower Thrower => (DefinitionWeaponGrenadeHandThrower)DefinitionWeapon;

    /// <summary>Grenades have no magazine and run out all the same.</summary>
    public override bool CanShooting() =>
        base.CanShooting()
        && SecondsSinceShot >= Thrower.Cooldown
        && ViewMyWeapon.WeaponModel is ModelWeaponGrenadeHandThrower { Cooldown.Value: 0, Bullets.Value: > 0 };

    protected override void ShootLogic()
    {
        var data = ThrowData;
        ManagerPlayerInput.SendThrowGrenade(data.Position, data.Direction, data.AdditionalPower);
    }
}
