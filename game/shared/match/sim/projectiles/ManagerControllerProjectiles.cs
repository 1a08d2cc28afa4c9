/*
 * Creates grenades and ties their controllers to the projectile models.
 */
namespace Game.Match;

public class ManagerControllerProjectiles : ManagerControllersMapObjectsBase<ModelProjectile, ControllerGrenade>
{
    /// <summary>The projectile definition that every grenade weapon throws.</summary>
    const string GRENADE = "Def_Consumable_Grenade";

    [Inject]
    readonly ManagerNetworkModelsProjectiles _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelProjectile> ManagerModel => _managerModels;

    public ControllerGrenade CreateGrenade(ID characterOwnerId, ID weaponOwnerId, Vector3 position, TeamNumber teamOwner, float damage)
    {
        // Owner, team and damage are set through the callback, while the position follows once the
        // controller is returned. The grenade has no throw velocity until the caller uses Throw.
        var grenade = CreateNetworkController(GRENADE, made => made.SetOwner(characterOwnerId, weaponOwnerId, teamOwner, damage));
        grenade.Move(position);
        return grenade;
    }
}
