/*
 * Lets the generic entity controller manager work on weapons by handing it the injected weapon
 * model manager.
 */
using Engine;

namespace Game.Match;

public class ManagerControllerWeapons : ManagerControllerEntitiesBase<ModelWeapon>
{
    [Inject]
    ManagerNetworkModelsWeapons _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelWeapon> ManagerModel => _managerModels;
}
